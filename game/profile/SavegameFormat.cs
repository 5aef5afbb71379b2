using System.Formats.Nrbf;
using static Bravura.Game.NrbfWriter;

namespace Bravura.Game;

/// <summary>
/// The bytes of a saved game: one object in the published format MS-NRBF, with the dictionary as its field Data.
/// Reading takes the texts only; no type is ever looked up by the names in a file.
/// </summary>
static class SavegameFormat
{
    const string Text = "System.String, mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";
    const string TextByText = $"System.Collections.Generic.Dictionary`2[[{Text}],[{Text}]]";
    const string Pair = $"System.Collections.Generic.KeyValuePair`2[[{Text}],[{Text}]]";
    const string Comparer = $"System.Collections.Generic.GenericEqualityComparer`1[[{Text}]]";

    const int DictionaryId = 3, ComparerId = 4, PairsId = 5, FirstPairId = 6;

    public static byte[] Write(SavegameData savegame)
    {
        var pairs = savegame.GetData();
        var file = new NrbfWriter();
        int nextId = FirstPairId;

        file.BeginClass(Class, RootId, "SavegameData", "Data", "NullVal");
        file.Write([SystemObject, TextField]);
        file.Write(TextByText);
        file.Write(LibraryId);
        file.Refer(DictionaryId);
        file.WriteText(nextId++, "null");

        file.BeginClass(SystemClass, DictionaryId, TextByText, "Version", "Comparer", "HashSize", "KeyValuePairs");
        file.Write([Plain, SystemObject, Plain, SystemObject]);
        file.Write(PlainInt);
        file.Write(Comparer);
        file.Write(PlainInt);
        file.Write(Pair + "[]");
        file.Write(pairs.Count);
        file.Refer(ComparerId);
        file.Write(pairs.Count);
        file.Refer(PairsId);

        file.BeginClass(SystemClass, ComparerId, Comparer);

        file.Write(ObjectArray);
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
                file.BeginClass(SystemClass, id, Pair, "key", "value");
                file.Write([TextField, TextField]);
            }
            else
            {
                file.Write(SameClass);
                file.Write(id);
                file.Write(firstPair);
            }
            file.WriteText(nextId++, key);
            file.WriteText(nextId++, value);
        }
        return file.Finish();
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
