namespace Bravura.Game;

public enum DestructableObstacleTypes
{
    explosiveBarrel, bonusCrate, brickWall, harderBrickWall, specialWall, crackedIndestructibleWall, cornerBrickWall, woodenWall,
    laserShooter, laserMirror, laserTarget, controlledGates, laserHazard, boulder,
}
