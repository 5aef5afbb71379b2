namespace Bravura.Game;

public enum DestructableObstacleTypes
{
    explosiveBarrel, bonusCrate,
}
