namespace Bravura.Tests;

public class NameTests
{
    [Fact]
    public void Filtered_words_are_masked_wherever_they_stand()
    {
        Assert.Equal("You oooooo, well played", WordFilter.ToFamilyFriendlyString("You WANKER, well played", 100));
        Assert.Equal("You oooooo, ooooo", WordFilter.ToFamilyFriendlyString("You MORONS, nazis", 100));
        Assert.Equal("oooo88 xX_oooo_Xx 2ooooooo", WordFilter.ToFamilyFriendlyString("Nazi88 xX_nazi_Xx 2bastard", 100));
        Assert.Equal("oooooo ooooo ooooo oooo", WordFilter.ToFamilyFriendlyString("faggot merda MERDE Puta", 100));
        Assert.Equal("Well", WordFilter.ToFamilyFriendlyString("Well played", 4));
        Assert.Equal("Hi ", WordFilter.ToFamilyFriendlyString("Hi 😀", 4)); // no half letters
    }

    [Theory]
    [InlineData("Grass, shells, a flamethrower and a hellish class of assassins")]
    [InlineData("Click my level! Georgy found the oxymoron in no moment, with a white power-up")]
    [InlineData("O avião foi enviado kkk, o muro desmorona")]
    [InlineData("Zomerde jammerde fatsoenlijk invulvak")]
    [InlineData("Reculerons vers la tapisserie, le convoyeur va te faire plaisir")]
    [InlineData("Una combinazione nazionale nella penisola, bimbo")]
    [InlineData("Pluspunkt für die Tischlampe, der Fuchsschwanz und alsdann der heikle Ansporn")]
    [InlineData("Tengo diez bombonera, un aviador y un escupidor")]
    [InlineData("подстрахуй меня, барсука")]
    [InlineData("Kike sniggers, en retard on pique-nique tard, auf dem Ticker")]
    [InlineData("Eine Pute und zwei Truthähne, we huren een fiets, عكس امك")]
    [InlineData("Kerpiç duvar klasiktir, kamudaki tank batardı")]
    public void Decent_words_stay(string text) => Assert.Equal(text, WordFilter.ToFamilyFriendlyString(text, 100));

    [Fact]
    public void No_entry_of_the_remote_word_filter_can_stop_the_game()
    {
        WordFilter.AdditionalWords = ["", "(", ".", "x*", "^(([A-Z0-9])+)+$!", "sand(wich|y)"];
        try
        {
            Assert.Equal(10, PlayerIDGenerator.GenerateID().Length);
            WordFilter.AdditionalWords.Remove(".");
            Assert.Equal("A oooooooooooo o", WordFilter.ToFamilyFriendlyString("A sandwich (", 100));
        }
        finally
        {
            WordFilter.AdditionalWords = [];
        }
    }

    [Fact]
    public void Proposed_names_are_short_and_decent()
    {
        for (int i = 0; i < 200; i++)
        {
            Assert.Matches("^[A-Z][a-z]+[A-Z][a-z]+[1-9][0-9]{2}$", SmartGenerator.GenerateName(upperCase: true, allinOne: true));
            string name = SmartGenerator.GenerateName(upperCase: false, allinOne: false);
            Assert.Matches("^[a-z]+ [a-z]+[1-9][0-9]{2}$", name);
            Assert.InRange(name.Length, 6, 13);
            Assert.False(WordFilter.ContainsProfanity(name));
        }
    }
}
