using System;
using System.IO;
using System.Linq;
using Google.Protobuf;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Texts;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class GameDataTests
{
    [Fact]
    public void ATableFillsItsMessage()
    {
        var message = Read<StaticSyncThreatConfResponse>("""
            <StaticSyncThreatConfResponse>
              <threat_config static_double="half:0.5 whole:1">
                <equations key="strength" value="A B +" />
                <ship_type_modifier player_hull_type="1" opponent_hull_modifiers="0:0.5" />
              </threat_config>
            </StaticSyncThreatConfResponse>
            """);

        Assert.Equal(0.5, message.ThreatConfig.StaticDouble["half"]);
        Assert.Equal("A B +", message.ThreatConfig.Equations["strength"]);
        Assert.Equal(0.5f, message.ThreatConfig.ShipTypeModifier.Single().OpponentHullModifiers[0]);
    }

    [Fact]
    public void ARowIsKnownAndNamedByItsNumber()
    {
        var effects = Read<StaticSyncStarbaseBuffsSpecsResponse>("""
            <StaticSyncStarbaseBuffsSpecsResponse>
              <starbase_buffs_specs buff_id="1001" modifier_code="108" op="BUFF_OPERATION_MULTIPLY_ADD" />
              <starbase_buffs_specs buff_id="1051" modifier_code="136"><id_refs loca_id="1051" art_id="136" /></starbase_buffs_specs>
            </StaticSyncStarbaseBuffsSpecsResponse>
            """).StarbaseBuffsSpecs;

        Assert.Equal([(1001, 108, 108), (1051, 1051, 136)], effects.Select(static effect => (effect.Key, effect.Value.IdRefs.LocaId, effect.Value.IdRefs.ArtId)).Order());
        Assert.Equal([1001], effects.Values.Where(static effect => effect.ShowPercentage).Select(static effect => effect.BuffId));
    }

    [Fact]
    public void AllFaultsAreNamedWithTheirLines()
    {
        var fault = Assert.Throws<InvalidDataException>(() => Read<StaticSyncThreatConfResponse>("""
            <StaticSyncThreatConfResponse>
              <threat_config statics="a:1">
                <equations key="strength" />
                <ship_type_modifier player_hull_type="big" />
              </threat_config>
            </StaticSyncThreatConfResponse>
            """));

        Assert.Equal(["(2)", "(3)", "(4)"], fault.Message.Split(Environment.NewLine).Select(line => line[line.IndexOf('(')..(line.IndexOf(')') + 1)]));
    }

    [Theory]
    [InlineData("", "(1): The file is empty.")]
    [InlineData("Tag,French\n", "(1): \"Tag\"")]
    [InlineData("Tag,English\nmotto,One\nrule,One,Two\n", "(3): 3 cells")]
    [InlineData("Tag,English\nmotto,One\nrule,\"One\nand two\"\nmotto,Three\n", "(5): 'motto' stands in line 2 already.")]
    [InlineData("Tag,English\nrule,One\n", ": 'motto' is missing.")]
    public void AFaultOfATextIsNamedWithItsFileAndLine(string rows, string fault)
    {
        var path = Path.GetTempFileName();
        File.WriteAllText(path, rows);
        Assert.StartsWith(path + fault, Assert.ThrowsAny<Exception>(() => new TaggedTexts(path)["motto"]).Message);
        File.Delete(path);
    }

    private static T Read<T>(string xml)
        where T : IMessage, new()
    {
        var path = Path.GetTempFileName();
        try
        {
            File.WriteAllText(path, xml);
            var file = new TableFile(path);
            var message = new T();
            new MessageReader(file).Fill(message, file.Root);
            file.Check();
            return message;
        }
        finally
        {
            File.Delete(path);
        }
    }
}
