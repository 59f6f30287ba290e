/*
 * Pins the results of two hash functions to fixed numbers, because ids and stored data depend on
 * them staying the same.
 */
using System.IO;
using System.Text;
using Vantro.Client.MurMur3;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class HashingTests
{
    // Stored translations are found by these numbers.
    [Theory]
    [InlineData("", -522541262)]
    [InlineData("a", 1261369207)]
    [InlineData("abcd", 1129599440)]
    [InlineData("abcde", -2020293676)]
    [InlineData("é", -1343889531)]
    [InlineData("utility", 791287655)]
    [InlineData("42", -1038851676)]
    public void TextIdsKeepTheirHash(string text, int hash)
    {
        Assert.Equal(hash, MurMurHash3.Hash(text));
        // The text is hashed as its UTF-8 bytes, so é counts as two.
        Assert.Equal(hash, MurMurHash3.Hash(new MemoryStream(Encoding.UTF8.GetBytes(text))));
    }

    /// <summary>
    /// Each step multiplies by 31 and adds the next character: UI is 85 * 31 + 73 = 2708. Longer
    /// names wrap around and may turn negative.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("UI", 2708)]
    [InlineData("abc", 96354)]
    [InlineData("Login", 73596745)]
    [InlineData("ship_construction_details", -181369097)]
    public void NamesKeepTheirHash(string text, int hash) => Assert.Equal(hash, text.GetLegacyHashCode());
}
