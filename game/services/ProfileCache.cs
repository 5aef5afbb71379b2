using System.Formats.Nrbf;

namespace Bravura.Game;

/// <summary>Keeps the last settings of the player's group in a file, for runs that hear nothing of them: one object in the published
/// format MS-NRBF, with its name and its data, whose fields are numbers and switches.</summary>
static class ProfileCache
{
    // Kinds of records
    const byte Header = 0, Class = 5, String = 6, End = 11, Library = 12;
    // Kinds of fields
    const byte Plain = 0, TextField = 1, ObjectField = 4, Boolean = 1, Int32 = 8, Single = 11;

    const int RootId = 1, LibraryId = 2, NameId = 3, DataId = 4;

    public static void Write<T>(string fileName, string name, T data) where T : class
    {
        string dataName = typeof(T).Name;
        var fields = typeof(T).GetFields();
        var bytes = new MemoryStream();
        var file = new BinaryWriter(bytes);

        file.Write(Header);
        foreach (int value in (int[])[RootId, -1, 1, 0]) file.Write(value); // the last two are the version
        file.Write(Library);
        file.Write(LibraryId);
        file.Write("BravuraTanks");

        BeginClass(RootId, dataName.Replace("Data", ""), "Name", dataName);
        file.Write([TextField, ObjectField]);
        file.Write(dataName);
        file.Write(LibraryId);
        file.Write(LibraryId); // where the class itself comes from
        file.Write(String);
        file.Write(NameId);
        file.Write(name);

        BeginClass(DataId, dataName, [.. fields.Select(field => field.Name)]);
        foreach (var _ in fields) file.Write(Plain);
        foreach (var field in fields) file.Write(field.FieldType == typeof(bool) ? Boolean : field.FieldType == typeof(int) ? Int32 : Single);
        file.Write(LibraryId);
        foreach (var field in fields)
            switch (field.GetValue(data))
            {
                case bool value: file.Write(value); break;
                case int value: file.Write(value); break;
                case float value: file.Write(value); break;
            }
        file.Write(End);
        DataFolder.Write(fileName, bytes.ToArray());

        void BeginClass(int id, string className, params string[] names)
        {
            file.Write(Class);
            file.Write(id);
            file.Write(className);
            file.Write(names.Length);
            foreach (string field in names) file.Write(field);
        }
    }

    /// <summary>None if the file is missing, damaged or of another group.</summary>
    public static T? Read<T>(string fileName, string name) where T : class, new()
    {
        if (DataFolder.Read(fileName) is not { } bytes) return null;
        try
        {
            var root = (ClassRecord)NrbfDecoder.Decode(new MemoryStream(bytes));
            if (root.GetString("Name") != name || root.GetClassRecord(typeof(T).Name) is not { } found) return null;
            var data = new T();
            foreach (var field in typeof(T).GetFields())
                if (found.HasMember(field.Name)) field.SetValue(data, found.GetRawValue(field.Name));
            return data;
        }
        catch (Exception e) // whatever is in there, the game goes on without it
        {
            DebugHelper.Log($"{fileName} is unreadable: {e.Message}");
            return null;
        }
    }
}
