using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Bravura.Game;

/// <summary>
/// A saved game on its way between the profile and the disk or cloud: texts by keys, both enciphered.
/// What it holds stands in <see cref="SavedValues"/>; here is how each kind of value is written.
/// </summary>
public class SavegameData(Dictionary<string, string> data)
{
    const string DateFormat = "yyyy-MM-dd_HH-mm-ss", NoDate = "notset";
    const string NullVal = "null"; // the one value that is not enciphered: no text at all

    static readonly string[] mayBeNothing = ["SettingsProfile", "AdsProfile"];

    public SavegameData() : this([]) { }

    public Dictionary<string, string> GetData() => data;

    public int Money => Read<int>("money");
    public int LevelsCompleted => Read<int>("levelsCompleted");
    /// <summary>The levels won, then the coins together with what the upgrades have cost: playing on never makes it less.</summary>
    public (int Levels, long Worth) Progress => (LevelsCompleted, Money
        + Read<int[]>("weaponsLevels").Zip(PlayerBalance.WeaponsUpgradesCost, Paid).Sum()
        + Paid(Read<int>("tankSpeedLevel"), PlayerBalance.speedUpgradeCost) + Paid(Read<int>("tankArmorLevel"), PlayerBalance.armorUpgradeCost));
    public int SecondsPlayed => Read("RealTimeSpentSec", 0);
    public int GameVersion => Read("GameVersion", 0);
    public int SaveFileCounter => Read("SaveFileCounter", 0);
    public DateTime SaveTime => Read("SaveTime", new DateTime(1999, 1, 1, 1, 1, 1));

    public bool Has(string key) => data.ContainsKey(EncryptString.Encrypt(key));

    /// <summary>
    /// Throws if a key is damaged, since its value would pass for one that an older game did not save. What tells damage is
    /// that a damaged cipher text deciphers to random characters, of which hardly any is ASCII.
    /// </summary>
    public void CheckKeys()
    {
        foreach (string key in data.Keys)
            if (EncryptString.Decrypt(key) is var plain && (!Ascii.IsValid(plain) || EncryptString.Encrypt(plain) != key))
                throw new FormatException("A key is damaged");
    }

    /// <summary>
    /// How many characters of its values are no ASCII. A name may hold any, so that damage cannot be told from one copy; of two copies
    /// of the same save, the one with more is the damaged one.
    /// </summary>
    public int CountOddCharacters() => data.Values.Where(value => value != NullVal).Sum(value =>
    {
        try
        {
            return EncryptString.Decrypt(value).Count(c => !char.IsAscii(c));
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            return value.Length;
        }
    });

    /// <summary>Throws if the value is missing or damaged.</summary>
    public T Read<T>(string key)
    {
        string value = data[EncryptString.Encrypt(key)];
        if (value == NullVal && mayBeNothing.Contains(key)) return default!;
        return (T)Parse(EncryptString.Decrypt(value), Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T))!;
    }

    /// <summary>For values that older saved games lack. Throws if it is damaged.</summary>
    public T Read<T>(string key, T ifMissing) => Has(key) ? Read<T>(key) : ifMissing;

    public void Write<T>(string key, T value)
    {
        if (Text(value) is { } text) data[EncryptString.Encrypt(key)] = EncryptString.Encrypt(text);
        else if (typeof(T) == typeof(string)) data[EncryptString.Encrypt(key)] = NullVal;
        else if (typeof(T) == typeof(DateTime?)) data[EncryptString.Encrypt(key)] = EncryptString.Encrypt(NoDate);
        // Other values are left out when there is none.
    }

    static long Paid(int level, int[] prices) => prices.Take(level).Sum(price => (long)price);

    static string? Text(object? value) => value switch
    {
        DateTime date => date.ToString(DateFormat, CultureInfo.InvariantCulture),
        Vector2 point => string.Create(CultureInfo.InvariantCulture, $"{point.X}:{point.Y}"),
        IEnumerable<string> rows => string.Join(',', rows),
        IEnumerable<int> numbers => string.Join(',', numbers.Select(number => number.ToString(CultureInfo.InvariantCulture))),
        Enum choice => choice.ToString("D"),
        IConvertible simple => simple.ToString(CultureInfo.InvariantCulture),
        _ => null,
    };

    static object? Parse(string text, Type type)
    {
        if (type == typeof(DateTime)) return text == NoDate ? null : DateTime.ParseExact(text, DateFormat, CultureInfo.InvariantCulture);
        if (type == typeof(Vector2)) return text.Split(':') is [var x, var y] ? new Vector2(Number(x), Number(y)) : throw new FormatException();
        if (type == typeof(int[])) return text == "" ? [] : Array.ConvertAll(text.Split(','), number => int.Parse(number, CultureInfo.InvariantCulture));
        if (type == typeof(List<string>)) return text.Split(',').ToList();
        if (type.IsEnum) return Enum.ToObject(type, int.Parse(text, CultureInfo.InvariantCulture));
        return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
