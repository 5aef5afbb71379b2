namespace Bravura.Game;

class Placeholder;
