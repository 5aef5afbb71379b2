namespace Bravura.Game;

/// <summary>Writes one object in the published format MS-NRBF, record by record. Objects refer to one another by numbers.</summary>
sealed class NrbfWriter : BinaryWriter
{
    // Kinds of records
    public const byte SameClass = 1, SystemClass = 4, Class = 5, ObjectArray = 7;
    const byte Header = 0, String = 6, Reference = 9, End = 11, Library = 12;
    // Kinds of fields
    public const byte Plain = 0, TextField = 1, SystemObject = 3, ObjectField = 4;
    // Kinds of plain fields
    public const byte PlainBool = 1, PlainInt = 8, PlainFloat = 11;

    public const int RootId = 1, LibraryId = 2; // the library is where our own classes come from

    public NrbfWriter() : base(new MemoryStream())
    {
        Write(Header);
        foreach (int value in (int[])[RootId, -1, 1, 0]) Write(value); // the last two are the version
        Write(Library);
        Write(LibraryId);
        Write("BravuraTanks");
    }

    /// <summary>The kinds of the fields must follow, then their values.</summary>
    public void BeginClass(byte kind, int id, string name, params string[] fields)
    {
        Write(kind);
        Write(id);
        Write(name);
        Write(fields.Length);
        foreach (string field in fields) Write(field);
    }

    public void WriteText(int id, string text)
    {
        Write(String);
        Write(id);
        Write(text);
    }

    public void Refer(int id)
    {
        Write(Reference);
        Write(id);
    }

    /// <summary>The whole file.</summary>
    public byte[] Finish()
    {
        Write(End);
        return ((MemoryStream)BaseStream).ToArray();
    }
}
