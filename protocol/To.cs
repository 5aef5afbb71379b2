namespace Bravura.Protocol;

/// <summary>Who hears an event. All, Master and Listed may include the sender, who then hears it like anybody else.</summary>
public enum To : byte { Others, All, Master, Listed }
