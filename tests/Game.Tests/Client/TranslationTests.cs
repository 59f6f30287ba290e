using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Texts;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>A player reads one language only: no English word, and no bare id of a text.</summary>
[Collection("one client")]
public sealed partial class TranslationTests : IDisposable
{
    private static readonly LocaleTextContext s_cancel = new("shared_cancel_caps", "shared_common");

    private readonly PlayBench _bench = new();
    private readonly HashSet<string> _seen = [];

    public void Dispose() => _bench.Dispose();

    [Theory]
    [InlineData(Languages.German)]
    [InlineData(Languages.Arabic)]
    public void TheWayHomeSpeaksThePlayersLanguage(Languages language)
    {
        Preferences.SetInt(LanguageManager.SelectedLanguageKey, (int)language);
        Preferences.Save();
        _bench.Control("maintenance all");
        _bench.Restart("MasterScene");
        Watch(() => _bench.Shows("errorPopup"));
        Watch(() => true);

        _bench.Control("maintenance off");
        _bench.Restart("MasterScene");
        Watch(() => IsHome() && _bench.Shows("sign/commander"));
        _bench.Pass(1);
        Watch(() => true);

        // Names and versions are the same everywhere, and neither a level behind a module's name nor an arrow before it is a word.
        _seen.ExceptWith(["ORVEX", _bench.TextOf("sign/commander"), _bench.TextOf("sign/place/system")]);
        _seen.RemoveWhere(text => text.Contains(AppInfo.Version));
        var known = TextsIn(language.ToString()).ToList();
        Assert.Empty(_seen.Where(text => Word().IsMatch(text) && !known.Exists(pattern => pattern.IsMatch(text) || pattern.IsMatch(Signs().Replace(text, "")))));
        Assert.InRange(_seen.Count(text => Word().IsMatch(text)), 10, int.MaxValue);
    }

    [Fact]
    public void AnotherLanguageTakesAReloadOfTheGame()
    {
        _bench.Restart("MasterScene");
        Watch(IsHome);
        Assert.Equal("CANCEL", Localizer.Localise(s_cancel, false, TextLocalizer.TextCase.Default));

        LanguageManager.Instance.SelectedLanguage = Languages.German;
        Hub.App.Reload();
        _bench.StepUntil(() => !IsHome());
        Watch(IsHome);
        Assert.Equal("ABBRECHEN", Localizer.Localise(s_cancel, false, TextLocalizer.TextCase.Default));
        Assert.Equal(["locale_de.bin"], Directory.GetFiles(LanguageManager.GetLocaleDbPath(), "*.bin").Select(Path.GetFileName));
    }

    private static bool IsHome() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior;

    /// <summary>Plays on until something happens, and remembers all that can be read meanwhile.</summary>
    private void Watch(Func<bool> condition) => _bench.StepUntil(() =>
    {
        _seen.UnionWith(_bench.Texts);
        return condition();
    });

    /// <summary>What the game can say, with anything in the places for parameters.</summary>
    private static IEnumerable<Regex> TextsIn(string language) =>
        from file in Directory.GetFiles(Path.Combine(LocalServerOptions.ShippedContent, "texts"), "*.csv")
        let rows = CsvFile.Read(file).Select(row => row.Cells).ToList()
        from row in rows.Skip(1)
        let text = row[rows[0].IndexOf(language)]
        let pattern = Place().Replace(Regex.Escape(Markup().Replace(text, "")), ".+")
        where Word().IsMatch(pattern)
        select new Regex($"^{pattern}$", RegexOptions.Singleline);

    [GeneratedRegex(@"\p{L}{2}")]
    private static partial Regex Word();

    [GeneratedRegex(@"^[→←] | \d+$")]
    private static partial Regex Signs();

    [GeneratedRegex("<[^>]+>")]
    private static partial Regex Markup();

    [GeneratedRegex(@"\\\{\d[^}]*}")]
    private static partial Regex Place();
}
