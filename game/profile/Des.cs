namespace Bravura.Game;

/// <summary>
/// The DES block cipher, in which saved games are written. The game brings its own: systems begin to drop it,
/// and nobody should lose a saved game to that.
/// </summary>
class Des
{
    // The tables of the standard; they count bits from 1 at the left.
    static readonly byte[] FirstOrder =
    [
        58, 50, 42, 34, 26, 18, 10, 2, 60, 52, 44, 36, 28, 20, 12, 4, 62, 54, 46, 38, 30, 22, 14, 6, 64, 56, 48, 40, 32, 24, 16, 8,
        57, 49, 41, 33, 25, 17, 9, 1, 59, 51, 43, 35, 27, 19, 11, 3, 61, 53, 45, 37, 29, 21, 13, 5, 63, 55, 47, 39, 31, 23, 15, 7,
    ];
    static readonly byte[] LastOrder = [.. Enumerable.Range(1, 64).Select(bit => (byte)(Array.IndexOf(FirstOrder, (byte)bit) + 1))];
    static readonly byte[] RoundOrder =
        [16, 7, 20, 21, 29, 12, 28, 17, 1, 15, 23, 26, 5, 18, 31, 10, 2, 8, 24, 14, 32, 27, 3, 9, 19, 13, 30, 6, 22, 11, 4, 25];
    static readonly byte[] KeyBits =
    [
        57, 49, 41, 33, 25, 17, 9, 1, 58, 50, 42, 34, 26, 18, 10, 2, 59, 51, 43, 35, 27, 19, 11, 3, 60, 52, 44, 36,
        63, 55, 47, 39, 31, 23, 15, 7, 62, 54, 46, 38, 30, 22, 14, 6, 61, 53, 45, 37, 29, 21, 13, 5, 28, 20, 12, 4,
    ];
    static readonly byte[] RoundKeyBits =
    [
        14, 17, 11, 24, 1, 5, 3, 28, 15, 6, 21, 10, 23, 19, 12, 4, 26, 8, 16, 7, 27, 20, 13, 2,
        41, 52, 31, 37, 47, 55, 30, 40, 51, 45, 33, 48, 44, 49, 39, 56, 34, 53, 46, 42, 50, 36, 29, 32,
    ];
    static readonly int[] KeyTurns = [1, 1, 2, 2, 2, 2, 2, 2, 1, 2, 2, 2, 2, 2, 2, 1];
    static readonly string[] Boxes = // each four rows of sixteen hexadecimal digits
    [
        "E4D12FB83A6C59070F74E2D1A6CB953841E8D62BFC973A50FC8249175B3EA06D",
        "F18E6B34972DC05A3D47F28EC01A69B50E7BA4D158C6932FD8A13F42B67C05E9",
        "A09E63F51DC7B428D709346A285ECBF1D6498F30B12C5AE71AD069874FE3B52C",
        "7DE3069A1285BC4FD8B56F03472C1AE9A690CB7DF13E52843F06A1D8945BC72E",
        "2C417AB6853FD0E9EB2C47D150FA3986421BAD78F9C5630EB8C71E2D6F09A453",
        "C1AF92680D34E75BAF427C9561DE0B389EF528C3704A1DB6432C95FABE17608D",
        "4B2EF08D3C975A61D0B7491AE35C2F8614BDC37EAF6805926BD814A7950FE23C",
        "D2846FB1A93E50C71FD8A374C56B0E927B419CE206ADF35821E74A8DFC90356B",
    ];

    // What six bits become in each box, already in round order.
    static readonly uint[,] Substitutes = BuildSubstitutes();

    readonly ulong[] roundKeys = new ulong[16];

    /// <summary>A key has eight bytes.</summary>
    public Des(ulong key)
    {
        const uint Half = (1 << 28) - 1;
        ulong bits = Reorder(key, 64, KeyBits);
        uint left = (uint)(bits >> 28), right = (uint)bits & Half;
        for (int round = 0; round < 16; round++)
        {
            int turn = KeyTurns[round];
            left = (left << turn | left >> 28 - turn) & Half;
            right = (right << turn | right >> 28 - turn) & Half;
            roundKeys[round] = Reorder((ulong)left << 28 | right, 56, RoundKeyBits);
        }
    }

    public ulong Encrypt(ulong block) => Rounds(block, first: 0, step: 1);
    public ulong Decrypt(ulong block) => Rounds(block, first: 15, step: -1);

    ulong Rounds(ulong block, int first, int step)
    {
        block = Reorder(block, 64, FirstOrder);
        uint left = (uint)(block >> 32), right = (uint)block;
        for (int round = 0; round < 16; round++) (left, right) = (right, left ^ Mix(right, roundKeys[first + round * step]));
        return Reorder((ulong)right << 32 | left, 64, LastOrder);
    }

    static uint Mix(uint half, ulong roundKey)
    {
        uint mixed = 0;
        for (int box = 0; box < 8; box++)
        {
            // Four bits and their neighbours on both sides
            uint six = (BitOperations.RotateLeft(half, 4 * box + 5) ^ (uint)(roundKey >> 42 - 6 * box)) & 63;
            mixed |= Substitutes[box, six];
        }
        return mixed;
    }

    static uint[,] BuildSubstitutes()
    {
        var substitutes = new uint[8, 64];
        for (int box = 0; box < 8; box++)
            for (int six = 0; six < 64; six++)
            {
                int row = six >> 4 & 2 | six & 1, column = six >> 1 & 15;
                ulong four = (ulong)Convert.ToInt32(Boxes[box].Substring(row * 16 + column, 1), 16);
                substitutes[box, six] = (uint)Reorder(four << 28 - 4 * box, 32, RoundOrder);
            }
        return substitutes;
    }

    static ulong Reorder(ulong bits, int length, byte[] order)
    {
        ulong result = 0;
        foreach (byte from in order) result = result << 1 | bits >> length - from & 1;
        return result;
    }
}
