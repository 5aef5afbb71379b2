namespace Bravura.Tests;

/// <summary>What a level of the campaign holds. LevelDesignTests count each kind across the campaign, so do not trade one for another.</summary>
/// <param name="Shape">"full": no void. "shaped": void outside the outline only. "hole": some is enclosed.</param>
/// <param name="Things">All but floor, walls and portals: "h" is one, "h*2" are two, "I+" are some.</param>
record CampaignPlan(string Size, string Shape, int PortalPairs, string Things)
{
    // level | rows x columns | shape | portal pairs | crates, barrels | spawners | fixed guns | bosses | others
    const string Table = """
        001 | 7x17  | shaped | 0 | 7*2 6*2   | 5
        002 | 18x11 | shaped | 0 | 7*2 6*2   | 5
        003 | 16x9  | shaped | 0 | 7*3 6*2   | 5
        004 | 19x11 | shaped | 0 | 7*2 6*1   | 5
        005 | 11x13 | full   | 0 | 7*1 6*2   | 5
        006 | 11x11 | full   | 0 | 7*1 6*2   | 5                   | u
        007 | 14x17 | shaped | 1 | 7*2 6*3   | 5                   |                 | n
        008 | 15x15 | shaped | 0 | 7*2 6*4   | 5*2                 | u
        009 | 17x14 | shaped | 0 | 7*3 6*2   | 5*2                 | u
        010 | 12x12 | full   | 0 | 7*2 6*3   | 5*2                 | u
        011 | 14x15 | shaped | 1 | 7*3 6*2   | 5 h
        012 | 17x17 | shaped | 0 | 7*2 6*2   | 5 h                 | u
        013 | 23x17 | shaped | 0 | 7*4 6*4   | 5 h*2               | u
        014 | 24x13 | shaped | 0 | 7*3 6*4   | 5 h*2               | u*2
        015 | 18x16 | shaped | 1 | 7*4 6*5   | 5 h*2               | u*2
        016 | 13x14 | full   | 0 | 7*3 6*5   | 5 h*2               | u v
        017 | 17x25 | hole   | 0 | 7*4 6*5   | 5 h*2               | v               | o
        018 | 19x16 | shaped | 0 | 7*4 6*5   | 5 h*2               | v*2
        019 | 15x25 | shaped | 0 | 7*4 6*6   | 5 h*3               | v*2
        020 | 32x17 | shaped | 0 | 7*2 6*7   | 5 h*3               | v*2
        021 | 19x21 | shaped | 0 | 7*4 6*5   | 5*2 h i             | u v*2 w         | n
        022 | 14x20 | full   | 0 | 7*4 6*4   | 5*2 i*2             | u w
        023 | 25x16 | shaped | 0 | 7*4 6*6   | 5*2 i*2             | v*2
        024 | 36x17 | shaped | 0 | 7*3 6*5   | 5 h i*2             | u v w*2
        025 | 23x33 | shaped | 1 | 7*5 6*7   | 5 h i*3             | v*3 w*2
        026 | 17x21 | shaped | 0 | 7*5 6*7   | h*2 i*3             | v*2 w*2
        027 | 18x26 | hole   | 0 | 7*4 6*6   | h*2 i*3             | v w             | p
        028 | 19x19 | shaped | 0 | 7*4 6*7   | h*2 i*3             | u w*3
        029 | 16x23 | shaped | 0 | 7*5 6*6   | h*2 i*3             | v*2 w*2
        030 | 22x28 | shaped | 1 | 7*4 6*8   | h*2 i*3             | v*2 w*2
        031 | 27x19 | shaped | 0 | 7*4 6*7   | h*2 i*2 j           | v*3 w x
        032 | 29x18 | shaped | 0 | 7*6 6*9   | 5 h i*2 j*2         | v*2 x
        033 | 22x25 | hole   | 0 | 7*6 6*10  | 5 h i*2 j*2         | v*2 w*2 x
        034 | 23x25 | shaped | 1 | 7*5 6*8   | h*2 i*2 j*2         | u v*2 x*3
        035 | 31x23 | shaped | 0 | 7*5 6*7   | 5 i*2 j*3           | u*2 x*4
        036 | 22x20 | full   | 0 | 7*5 6*10  | h i*3 j*2           | v*2 w x*3       | o
        037 | 23x19 | shaped | 0 | 7*3 6*4   | h i*2 j*3           | w*2 x           | q
        038 | 30x30 | shaped | 0 | 7*8 6*8   | h i*3 j*4           | v w*2 x*3
        039 | 17x30 | shaped | 0 | 7*5 6*8   | 5 i j*6             | w*3 x*3
        040 | 35x20 | shaped | 0 | 7*4 6*10  | i*3 j*5             | w*3 x*3
        041 | 25x29 | shaped | 0 | 7*6 6*9   | i*3 j*4 k           | w*2 y
        042 | 22x21 | hole   | 0 | 7*5 6*10  | h i j*4 k*2         | v y*2
        043 | 21x26 | hole   | 0 | 7*7 6*11  | h i*2 j k*4         | w*2 x y*3
        044 | 24x29 | shaped | 0 | 7*6 6*9   | h*2 j*2 k*5         | w x*3 y*2
        045 | 30x23 | shaped | 0 | 7*5 6*10  | h i j*2 k*5         | x*3 y*2
        046 | 33x20 | full   | 0 | 7*6 6*10  | i*2 j*2 k*5         | x*2 y*4
        047 | 23x33 | shaped | 0 | 7*6 6*8   | h j*2 k*6           | x y*3 z         | r
        048 | 56x11 | shaped | 0 | 7*8 6*14  | i j*2 k*6           | x y*2 z*3
        049 | 32x31 | hole   | 0 | 7*6 6*8   | j*3 k*6             | w y z*4
        050 | 30x27 | shaped | 0 | 7*6 6*9   | j*2 k*8             | y*4 z*2
        051 | 26x27 | shaped | 0 | 7*6 6*12  | j*2 k*7 l           | w y z*4
        052 | 26x27 | shaped | 0 | 7*6 6*11  | j*2 k*6 l*2         | v y z*3 A
        053 | 26x33 | shaped | 1 | 7*8 6*16  | i j*2 k*2 l*5       | w x z*2 A*2
        054 | 38x25 | shaped | 0 | 7*6 6*10  | i*2 j l*7           | u y A*4
        055 | 30x27 | shaped | 0 | 7*6 6*10  | j*2 k*3 l*5         | w x z A*3
        056 | 31x33 | shaped | 0 | 7*6 6*15  | j k*4 l*5           | v y z A*3       | p
        057 | 25x23 | shaped | 0 | 7*6 6*9   | j k*4 l*6           | x y z A*2       | s
        058 | 22x29 | full   | 0 | 7*7 6*10  | j k*4 l*6           | w y z A*3
        059 | 28x27 | hole   | 0 | 7*7 6*12  | j k*4 l*6           | y*2 z*2 A*2
        060 | 36x25 | shaped | 0 | 7*6 6*15  | j k*4 l*6           | y*2 z A*2
        061 | 17x45 | shaped | 0 | 7*5 6*10  | j*2 k*3 l*5 m       | y z*3 A*2
        062 | 39x25 | shaped | 0 | 7*6 6*17  | k*6 l*3 m*2         | y*2 z*2 A*3
        063 | 32x33 | shaped | 0 | 7*6 6*18  | i*2 l*6 m*4         | y*2 z*2 A*3
        064 | 30x42 | hole   | 0 | 7*7 6*15  | k*4 l*5 m*3         | y z*3 A*2
        065 | 34x29 | shaped | 0 | 7*6 6*14  | k*4 l*5 m*4         | y*2 z*2 A*3
        066 | 24x31 | shaped | 0 | 7*7 6*15  | i l*7 m*4           | x z*2 A*3       | q
        067 | 33x29 | shaped | 0 | 7*13 6*23 | i l*6 m*5           | y*2 z*3 A*4     | s
        068 | 28x33 | shaped | 0 | 7*9 6*14  | k*2 l*5 m*5         | y*2 z*2 A*4
        069 | 37x28 | hole   | 0 | 7*8 6*15  | k*2 l*5 m*6         | y z*3 A*3
        070 | 43x32 | shaped | 0 | 7*9 6*23  | k*2 l*5 m*5 O       | y z*3 A*4
        071 | 33x34 | shaped | 0 | 7*7 6*15  | k l*5 m*5 O         | y z A*4         | n o p q
        072 | 25x41 | full   | 0 | 7*12 6*18 | l*4 m*4 O           | u v w x y z A*4 | n o p q r s*2
        073 | 43x35 | shaped | 0 | 7*10 6*19 | i l*3 m*5 O*4       | y*2 z*2 A*5
        074 | 30x32 | hole   | 0 | 7*9 6*15  | h l*3 m*4 O*5       | y z*2 A*3
        075 | 35x37 | shaped | 0 | 7*8 6*11  | h l*3 m*5 O*4 P     | y z*3 A*4       | s t
        076 | 30x30 | full   | 4 | 7*9 6*13  | l*6 m*4 O*2 P*2     | y z A*4         | s                 | I+ g+
        077 | 35x35 | full   | 4 | 7*14 6*20 | l*5 m*6 O*2 P*2     | y A*3           | r*2 s t           | I+ g+
        078 | 20x35 | full   | 4 | 7*14 6*18 | h l*3 m*4 O*2 P*4   | y z A*3 R       | s*2 U             | I+ g+
        079 | 35x35 | full   | 0 | 7*11 6*22 | l*5 m*4 O*2 P*3     | y z*2 A*3 R*2   | s t               | I+ g+
        080 | 35x35 | full   | 2 | 7*14 6*20 | l*5 m*3 O*3 P*3     | y z A*2 R*2     | s t*2             | I+
        081 | 35x35 | full   | 2 | 7*9 6*16  | l*3 m*4 O*4 P*2     | y z A*3 R*3     | s t               | I+ g+
        082 | 35x35 | full   | 1 | 7*13 6*24 | l*4 m*3 O*2 P*4     | y z*2 A*3 R*4 S | s*2 t U           | I+
        083 | 35x35 | full   | 7 | 7*13 6*23 | l*3 m*4 O*3 P*4     | y*2 A R*2 S*2   | r t U             | I+ g+
        084 | 35x35 | full   | 1 | 7*12 6*17 | l*3 m*4 O*2 P*5     | y z A R*3 S*2   | s t U             | I+ g+
        085 | 33x40 | full   | 0 | 7*5 6*16  | l*2 m*4 O*3 Q ⌐     | z A*2 R*2 S*2   | s V               | I+
        086 | 35x35 | full   | 0 | 7*9 6*20  | l*3 m*3 O*2 P*3 Q*2 | z*2 A*2 R*4 S*3 | t U V             | I+
        087 | 35x35 | full   | 0 | 7*10 6*16 | m*6 O*4 P*3 Q       | z A*2 R*3 S*3   | t U V             | I+ g+
        088 | 35x40 | full   | 1 | 7*6 6*10  | m*5 O*2 P*4 Q       | A*2 R*3 S*2     | t V               | I+
        089 | 35x35 | full   | 1 | 7*12 6*12 | l*2 m*2 O*3 P*3 Q*3 | z A R*2 S*4     | s t U V           | I+ g+
        090 | 35x35 | full   | 2 | 7*8 6*17  | m*3 O*3 P*5 Q       | A R*3 S*3       | n o p q r s t U V | I*185
        091 | 29x30 | full   | 0 | 7*8 6*11  | m*3 O*3 P*4 Q*2     | A R*3 S*3       | s t U             | I+
        092 | 40x40 | hole   | 1 | 7*7 6*27  | m*3 O*3 P*4 Q*2     | R*3 S*3         | s t U             | I*110 g+
        093 | 18x37 | hole   | 0 | 7*8 6*12  | m*3 O*2 P*4 Q*2     | R*4 S*3         | t V               | I+ g+
        094 | 30x33 | hole   | 0 | 7*3 6*12  | m*3 O*2 P*3 Q*3     | A R*2 S*4       | U V               | I+ ╜*3 ╣*3
        095 | 33x40 | hole   | 0 | 7*5 6*16  | m*3 O*2 P*3 Q*2 ⌐   | A R*2 S*4       | U V               | I+
        096 | 35x34 | full   | 0 | 7*7 6*10  | m*3 O*2 P*2 Q*3 ⌐   | R*4 S*3 T       | U V W             | I+
        097 | 36x36 | hole   | 0 | 7*8 6*16  | m*3 O*3 P*2 Q*3 ⌐*2 | R*3 S T*2       | U W               | I+
        098 | 37x32 | hole   | 1 | 7*7 6*12  | m*2 O*2 P*3 Q*2 ⌐*2 | R*3 S T*3       | U W               | I+
        099 | 37x37 | full   | 1 | 7*8 6*19  | m*2 O*3 P*3 Q*2 ⌐*3 | R*2 S*3 T*4     | U W               | I+
        100 | 30x33 | hole   | 0 | 7*4 6*12  | m*2 O*2 P*3 Q*3 ⌐*3 | S*2 T*2         | V W               | I*111 ╜*2 ╛*5
        101 | 30x40 | hole   | 0 | 7*7 6*10  | m O*2 P*4 Q*4 ⌐*3   | S*3 T*4 ½       | W ¬               | I+
        102 | 40x40 | hole   | 1 | 7*9 6*14  | m O*2 P*2 Q*4 ⌐*4   | S*2 T*3 ½*2     | W ¬               | I*212
        103 | 40x40 | hole   | 1 | 7*6 6*10  | P*4 Q*3 ⌐*4         | S*2 T*3 ½*2     |                   | I*96
        104 | 36x36 | full   | 0 | 7*9 6*15  | P*3 Q*3 ⌐*5         | S*3 T ½*5       | V W*2             | I+
        105 | 36x36 | full   | 1 | 7*7 6*9   | P*2 Q*4 ⌐*6         | T*4 ½*3         | V*2 W*2 ¬*2       | I*185
        """;

    public static CampaignPlan Of(int level)
    {
        var fields = Table.Split('\n')[level - 1].Split('|', StringSplitOptions.TrimEntries);
        return new(fields[1], fields[2], int.Parse(fields[3]), string.Join(' ', fields[4..]));
    }

    public void AssertMetBy(LevelGrid grid)
    {
        Assert.Equal(Size, grid.Size);
        Assert.Equal(Shape, grid.Count(EditorCharsHolder.VoidChar) == 0 ? "full" : grid.EnclosedVoid == 0 ? "shaped" : "hole");
        var portals = LevelGrid.Portals[..PortalPairs].Select(portal => $"{portal}*2");
        grid.AssertHolds($"4 {Things} {string.Join(' ', portals)}", anyNumberOf: "0f9BCDE18┐eabcd");
    }
}
