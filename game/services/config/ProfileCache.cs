using System.Formats.Nrbf;
using static Bravura.Game.NrbfWriter;

namespace Bravura.Game;

/// <summary>Keeps the last settings of the player's group in a file, for runs in which the remote settings lack them. It holds one object in
/// the published format MS-NRBF: the group's name, and its data, whose fields are numbers and switches.</summary>
static class ProfileCache
{
    const int NameId = 3, DataId = 4;

    public static void Write<T>(string fileName, string name, T data) where T : class
    {
        string dataName = typeof(T).Name;
        var fields = typeof(T).GetFields();
        var file = new NrbfWriter();

        file.BeginClass(Class, RootId, dataName.Replace("Data", ""), "Name", dataName);
        file.Write([TextField, ObjectField]);
        file.Write(dataName);
        file.Write(LibraryId);
        file.Write(LibraryId); // where the class itself comes from
        file.WriteText(NameId, name);

        file.BeginClass(Class, DataId, dataName, [.. fields.Select(field => field.Name)]);
        foreach (var _ in fields) file.Write(Plain);
        foreach (var field in fields) file.Write(field.FieldType == typeof(bool) ? PlainBool : field.FieldType == typeof(int) ? PlainInt : PlainFloat);
        file.Write(LibraryId);
        foreach (var field in fields)
            switch (field.GetValue(data))
            {
                case bool value: file.Write(value); break;
                case int value: file.Write(value); break;
                case float value: file.Write(value); break;
            }
        DataFolder.Write(fileName, file.Finish());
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
