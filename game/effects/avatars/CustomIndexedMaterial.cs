namespace Bravura.Game;

/// <summary>What a model wears in one of its slots. On a hull slot 0 is the tracks, slot 1 the colour.</summary>
public readonly record struct CustomIndexedMaterial(Material SlotMaterial, int Index);
