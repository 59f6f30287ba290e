using Vantro.Client.Core;
using Vantro.Client.Utils;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class TextTests
{
    [Theory]
    [InlineData("pilot@orvex.com", true)]
    [InlineData("a@10.0.0.1", true)]
    [InlineData("first.last@mail.orvex.info", true)]
    [InlineData("pilot@orvex", false)]
    [InlineData("pilot+1@orvex.com", false)]
    [InlineData("pilot@orvex.com ", false)]
    [InlineData(null, false)]
    public void AddressesAreChecked(string address, bool valid) => Assert.Equal(valid, StringUtils.IsValidEmailAddress(address));

    [Theory]
    [InlineData("a/b (1):c", "a_b 1_c")]
    [InlineData("a////b", "a_b")]
    [InlineData("a/////b", "a__b")]
    public void FileNamesAreCleaned(string name, string cleaned) => Assert.Equal(cleaned, StringUtils.SanitizeInvalidCharacters(name));

    [Theory]
    [InlineData("é7 -!", true)]
    [InlineData("+€", false)]
    public void FieldsTakeTextAndPunctuation(string typed, bool accepted) => Assert.All(typed, character =>
        Assert.Equal(accepted ? character : '\0', TextInputUtils.AlphaNumericPunctuationInputValidation("", 0, character)));
}
