/*
 * Tests two tools for developers in a running client: starting as a player made from a template,
 * and exporting a player's belongings to CSV files. The first test saves what a player has as a
 * template, restarts, chooses it in the dialogs and compares the new player with it. The second
 * runs the extractors and checks cells by column name, which Read makes possible by turning each
 * row into a function.
 */
using System;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Engine;
using Vantro.Game;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Mining;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.PlayerTemplate;
using Vantro.Orvex.PlayerTemplate.UI;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed partial class PlayerTemplatePlayTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    private static PlayerTemplateManager Manager => PlayerTemplateManager.Instance;

    /// <summary>
    /// The developer switch and the player maker are static and would outlive this test, so they
    /// are put back before the bench goes.
    /// </summary>
    public void Dispose()
    {
        (DeveloperTools.AreOn, PlayerTemplateManager.PlayerMaker) = (false, null);
        _bench.Dispose();
    }

    [Fact]
    public void WhoSignsInWithATemplateIsAsFarAsItSays()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 0 9", "module 25 4", "module 1 7", "research 1 2", "officer 1574839201", "officer 459182736" })
        {
            _bench.Control("give " + gift);
        }

        // The gifts reach the client some time after the commands, so the template is read off
        // once level, officers and research are all there.
        _bench.StepUntil(static () => Manager.GetOperationsLevel() == 9 && Manager.GetCurrentUserData() is { officers.data.Length: 4, researches.data.Length: 1 });
        var template = Manager.GetCurrentUserData();
        // Rank and level are set by hand, so the new player can get them from the template alone
        // and not from the old state.
        template.officers.data[1].rank = 3;
        template.officers.data[1].level = 18;
        Assert.Equal("", PlayerTemplateController.FindFault(template, isNew: true));
        // Written by hand: there is no such level.
        template.playerLevel = 99999;
        Manager.SaveFile(template);
        // A file whose JSON breaks off in the middle; the choice after the restart must still
        // offer the good template.
        File.WriteAllText(Manager.Files[0] + ".json", "{\"templateName\":");

        (DeveloperTools.AreOn, _bench.Asks, PlayerTemplateManager.PlayerMaker) = (true, true, new PlayersToOrder(_bench.Server.Address));
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("sheet/instance") && !_bench.Shows("sheet/spinner"));
        _bench.Click("sheet/go");
        _bench.StepUntil(() => _bench.Shows("sheet/random"));
        _bench.Click("handle");
        _bench.Pass(0.5f);
        _bench.ClickText("Play as");
        _bench.Pass(0.5f);
        Assert.Equal(template.templateName, _bench.TextOf("content/templates"));
        _bench.Click("content/confirm");
        _bench.ArriveAtHome();

        var made = Manager.GetCurrentUserData();
        // Name and level are expected to differ from the template, so they are checked by
        // themselves and then copied over; the JSON comparison covers the rest.
        Assert.NotEqual(template.templateName, made.templateName);
        Assert.Equal(made.playerLevel, UserProfileManager.Instance.GetLocalUserProfile()!.Level);
        (made.templateName, made.playerLevel) = (template.templateName, template.playerLevel);
        Assert.Equal(JsonConvert.SerializeObject(template, Formatting.Indented), JsonConvert.SerializeObject(made, Formatting.Indented));
    }

    [Fact]
    public void WhatAPlayerHasStandsBelowItsHeading()
    {
        _bench.ArriveAtHome();
        _bench.Control("give ship 5");
        _bench.Pass(1);
        Vantro.Utilities.DataExtraction.StarbaseDataExtractor.ExtractData();
        Vantro.Utilities.DataExtraction.OfficersDataExtractor.ExtractData();
        Vantro.Utilities.DataExtraction.OfficersAbilitiesDataExtractor.ExtractData();
        Vantro.Utilities.DataExtraction.PlayerFleetsDataExtractor.ExtractData();

        var foundry = Read("Starbase").Single(static row => row("Name") == "IRONVAR FOUNDRY");
        // Single demands exactly one such row, so a missing or doubled one fails too.
        Assert.Equal(("1", "20", "[Module, Id: 0, Level: 2]"), (foundry("Level"), foundry("Max Level"), foundry("Requirements")));
        var officer = Read("Officers").Single(static row => row("Name Short") == "Osei");
        Assert.Equal(("[5,5]", "[Officer_Notes,20]"), (officer("Max Level"), officer("Level Up Costs")));
        var talents = Read("OfficersAbilities").Single(static row => row("Name Short") == "Osei");
        Assert.Equal(("Digging Till Dawn", "24", "common"), (talents("Officer Ability"), talents("OA Trigger"), talents("Rarity")));
        var ship = Read("PlayerFleets").First();
        Assert.Equal(("Wayfarer", "1", "1"), (ship("Name"), ship("Tier"), ship("level")));
        // Modules have rows in this table too, with their figures written in brackets.
        Assert.Contains(Read("PlayerFleets"), static row => row("Name") == "Shield generator I" && row("shield_hp").StartsWith('['));

        FleetsManager.Instance.RequestViewFleet(FleetsManager.Instance.GetAllPlayerFleets()[0], false);
        _bench.Await(SectionID.Navigation_System);
        // Waits for the mining manager to know the system before its mines are exported.
        _bench.StepUntil(static () => MiningManager.Instance.CurrentCachedSystemId > 0);
        Vantro.Utilities.DataExtraction.MiningDataExtractor.ExtractData();
        var mine = Read("Mines").First();
        Assert.Equal(("Aldermere", "Wayfarer"), (mine("System"), mine("Ship")));
        // The hours for 1000 times the hourly rate must come to about 1000: at a rate of 500 the
        // time is 02:00:00, and 2 × 500 = 1000. The margin of 10 takes up rounding.
        Assert.InRange(TimeSpan.Parse(mine("Time For 1000"), CultureInfo.InvariantCulture).TotalHours * double.Parse(mine("Its Rate"), CultureInfo.InvariantCulture), 990, 1010);
    }

    /// <summary>The rows, each of which answers by the name of a column.</summary>
    private static Func<string, string>[] Read(string section)
    {
        // Single wants exactly one file for the section. The pattern ends right after the name, so
        // "Officers" doesn't match the file of "OfficersAbilities".
        var lines = File.ReadAllLines(Directory.GetFiles(AppInfo.DataFolder + "/ZELK_Data", $"*_{section}.csv").Single());
        // Headings are split at commas, so a comma within a name would shift the columns. An
        // unknown name has the index -1, which gives an empty text instead of an error, as does a
        // row that is too short.
        var columns = lines[0].Split(',').Select(static name => name.Trim('"')).ToList();
        return [.. lines.Skip(1).Select(line => Cell().Matches(line).Select(static cell => cell.Groups[1].Value).ToList())
            .Select<System.Collections.Generic.List<string>, Func<string, string>>(cells => column => cells.ElementAtOrDefault(columns.IndexOf(column)) ?? "")];
    }

    /// <summary>
    /// Matches a quoted cell and the comma after it: "[5,5]","a", gives [5,5] and a. The comma is
    /// required, so a last cell without one is left out, and doubled quotes inside a cell stay
    /// doubled.
    /// </summary>
    [GeneratedRegex("\"((?:[^\"]|\"\")*)\",")]
    private static partial Regex Cell();
}
