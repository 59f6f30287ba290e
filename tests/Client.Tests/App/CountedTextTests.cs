/*
 * Checks which of the forms between the bars is chosen for a number in each language, as
 * number:letter pairs.
 */
using Vantro.Client.Localization;
using Xunit;

namespace Vantro.Client.Tests.App;

public sealed class CountedTextTests
{
    /// <summary>
    /// Russian goes by the last digits, but 11 to 14 are apart: 21 takes a, 11 takes c. With too
    /// few forms the last one serves: 7 in Russian with two, 100 in Arabic with four.
    /// </summary>
    [Theory]
    [InlineData("en", "a | b", "1:a 2:b 21:b")]
    [InlineData("ru", "a | b | c", "1:a 2:b 4:b 5:c 11:c 12:c 14:c 21:a 22:b 25:c 111:c")]
    [InlineData("ru", "a | b", "1:a 3:b 7:b 31:a")]
    [InlineData("ar", "a | b | c | d | e", "0:e 1:a 2:b 3:c 10:c 11:d 99:d 100:e 103:c")]
    [InlineData("ar", "a | b | c | d", "100:d")]
    [InlineData("fr", "a | b", "0:a 1:a 2:b")]
    [InlineData("ja", "a", "1:a 5:a")]
    public void EachLanguageCountsInItsOwnWay(string language, string text, string expected)
    {
        foreach (var pair in expected.Split(' '))
        {
            var parts = pair.Split(':');
            Assert.Equal(pair, $"{parts[0]}:{CountedText.For(language, long.Parse(parts[0]), text)}");
        }
    }
}
