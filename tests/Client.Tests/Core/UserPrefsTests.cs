using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class UserPrefsTests : EngineTest
{
    [Fact]
    public void EachAccountHasItsOwnValues()
    {
        UserPrefs.ChangeCurrentAccount("123");
        UserPrefs.SetBool("muted", true, true);
        Assert.Equal(1, Preferences.GetInt("123:muted"));

        UserPrefs.ChangeCurrentAccount("456");
        Assert.False(UserPrefs.GetBool("muted", true));
        Assert.Equal(["123", "456"], UserPrefs.GetKnownAccountIds());
    }

    [Fact]
    public void ListsAndDictionariesSurvive()
    {
        UserPrefs.SaveStringList("list", ["a", "", "b"], false);
        UserPrefs.SaveStringList("empty", [], false);
        UserPrefs.SaveDictionary("times", new Dictionary<string, long> { ["a"] = 1, ["b"] = 2 }, false);

        Assert.Equal(["a", "b"], UserPrefs.GetStringList("list", false));
        Assert.Null(UserPrefs.GetStringList("empty", false));
        Assert.Equal("a~:::~1~:::~b~:::~2~:::~", UserPrefs.GetString("times", false));
        Assert.Equal(2, UserPrefs.GetDictionary<string, long>("times", false)!["b"]);
    }

    [Fact]
    public void SavingNamesEachChangedKeyOnceEvenWhenAListenerFails()
    {
        var changed = new List<string>();
        Action<string> listener = key =>
        {
            changed.Add(key);
            throw new InvalidOperationException("broken");
        };
        UserPrefs.Save();
        UserPrefs.OnPlayerPrefChangedEvent += listener;
        try
        {
            UserPrefs.SetInt("x", 1, false);
            UserPrefs.SetInt("x", 2, false);
            UserPrefs.HasKey("y", false);
            UserPrefs.Save();
            UserPrefs.Save();
        }
        finally
        {
            UserPrefs.OnPlayerPrefChangedEvent -= listener;
        }

        Assert.Equal(["x", "y"], changed);
    }

    [Fact]
    public void OnlyTheNewestReadReportsAreRemembered()
    {
        UserPrefs.ChangeCurrentAccount("123");
        foreach (var id in Enumerable.Range(1, 21).Append(21))
            UserReportStatus.MarkRead("battle", id.ToString());
        Assert.False(UserReportStatus.IsRead("battle", "1"));
        Assert.True(UserReportStatus.IsRead("battle", "2"));
        Assert.True(UserReportStatus.IsRead("battle", "21"));
    }
}
