using System;
using Google.Protobuf;
using Vantro.Client.Tests.Core;
using Vantro.Orvex.PersistentPrefs;
using Xunit;

namespace Vantro.Client.Tests.App;

public class PersistentPrefsDataTests : EngineTest
{
    [Theory]
    [InlineData("abc", "120C08AAE5988C04120401000000")]
    [InlineData("abcd", "12110896 84B8E6F9FFFFFFFF01 120401000000")]
    public void PreferencesThatAreStoredAlreadyAreFound(string key, string stored)
    {
        var bytes = Convert.FromHexString(stored.Replace(" ", ""));
        var read = PersistentPrefsData.Parser.ParseFrom(bytes);
        Assert.Equal(1, read.GetInt(key, 0, false));
        Assert.False(read.IsDirty);

        var written = new PersistentPrefsData();
        written.SetInt(key, 1, true);
        Assert.Equal(bytes, written.ToByteArray());
        Assert.True(written.IsDirty);
    }

    [Fact]
    public void AValueOfAnotherTypeGivesTheDefault()
    {
        var data = new PersistentPrefsData();
        data.SetString("key", "ab", true);
        Assert.Equal(5, data.GetInt("key", 5, true));
        Assert.Equal("ab", data.GetString("key", "", false));
        data.SetString("key", "", false);
        Assert.Equal("none", data.GetString("key", "none", false));
        Assert.Empty(data.GetStringList("key", false));
        Assert.Single(Log.Lines);
    }
}
