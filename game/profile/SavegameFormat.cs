using System.Formats.Nrbf;

namespace Bravura.Game;

/// <summary>
/// The bytes of a saved game: one object in the published format MS-NRBF, with the dictionary as its field Data. Objects refer to one
/// another by numbers. Reading takes the texts only; no type is ever looked up by the names in a file.
/// </summary>
static class SavegameFormat
{
    const string Text = "System.String, mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";
    const string TextByText = $"System.Collections.Generic.Dictionary`2[[{Text}],[{Text}]]";
    const string Pair = $"System.Collections.Generic.KeyValuePair`2[[{Text}],[{Text}]]";
    const string Comparer = $"System.Collections.Generic.GenericEqualityComparer`1[[{Text}]]";

    // Kinds of records
    const byte Header = 0, SameClass = 1, SystemClass = 4, Class = 5, String = 6, Array = 7, Reference = 9, End = 11, Library = 12;
    // Kinds of fields
    const byte Number = 0, TextField = 1, SystemObject = 3, Int32 = 8;

    const int RootId = 1, LibraryId = 2, DictionaryId = 3, ComparerId = 4, PairsId = 5, FirstPairId = 6;

    public static byte[] Write(SavegameData savegame)
    {
        var pairs = savegame.GetData();
        var bytes = new MemoryStream();
        var file = new BinaryWriter(bytes);
        int nextId = FirstPairId;

        void WriteText(string text)
        {
            file.Write(String);
            file.Write(nextId++);
            file.Write(text);
        }

        void Refer(int id)
        {
            file.Write(Reference);
            file.Write(id);
        }

        void BeginClass(byte kind, int id, string name, params string[] fields)
        {
            file.Write(kind);
            file.Write(id);
            file.Write(name);
            file.Write(fields.Length);
            foreach (string field in fields) file.Write(field);
        }

        file.Write(Header);
        foreach (int value in (int[])[RootId, -1, 1, 0]) file.Write(value); // the last two are the version
        file.Write(Library);
        file.Write(LibraryId);
        file.Write("BravuraTanks");

        BeginClass(Class, RootId, "SavegameData", "Data", "NullVal");
        file.Write([SystemObject, TextField]);
        file.Write(TextByText);
        file.Write(LibraryId);
        Refer(DictionaryId);
        WriteText("null");

        BeginClass(SystemClass, DictionaryId, TextByText, "Version", "Comparer", "HashSize", "KeyValuePairs");
        file.Write([Number, SystemObject, Number, SystemObject]);
        file.Write(Int32);
        file.Write(Comparer);
        file.Write(Int32);
        file.Write(Pair + "[]");
        file.Write(pairs.Count);
        Refer(ComparerId);
        file.Write(pairs.Count);
        Refer(PairsId);

        BeginClass(SystemClass, ComparerId, Comparer);

        file.Write(Array);
        file.Write(PairsId);
        file.Write((byte)0); // a plain array
        file.Write(1); // of one dimension
        file.Write(pairs.Count);
        file.Write(SystemObject);
        file.Write(Pair);
        int firstPair = 0;
        foreach (var (key, value) in pairs)
        {
            int id = -nextId++; // values, unlike objects, have negative numbers
            if (firstPair == 0)
            {
                firstPair = id;
                BeginClass(SystemClass, id, Pair, "key", "value");
                file.Write([TextField, TextField]);
            }
            else
            {
                file.Write(SameClass);
                file.Write(id);
                file.Write(firstPair);
            }
            WriteText(key);
            WriteText(value);
        }
        file.Write(End);
        return bytes.ToArray();
    }

    /// <summary>Throws on anything but a saved game.</summary>
    public static SavegameData Read(byte[] bytes)
    {
        var savegame = NrbfDecoder.DecodeClassRecord(new MemoryStream(bytes));
        var dictionary = savegame.GetClassRecord("Data");
        if (savegame.TypeName.FullName != "SavegameData" || dictionary?.TypeNameMatches(typeof(Dictionary<string, string>)) != true)
            throw new InvalidDataException("This is no saved game");
        var pairs = (SZArrayRecord<SerializationRecord>)dictionary.GetArrayRecord("KeyValuePairs")!;
        return new(pairs.GetArray().Cast<ClassRecord>().ToDictionary(pair => pair.GetString("key")!, pair => pair.GetString("value")!));
    }
}
