using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Halvane;
using Halvane.FrequencyCapping;
using Halvane.InAppMessaging.Models;
using Halvane.RuleEngine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vantro.Client.Tests.Core;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

/// <summary>Who sees a message, and how often.</summary>
public sealed class MessageRuleTests : EngineTest, IAttributesProvider, IClockProvider
{
    readonly Dictionary<string, object?> _attributes = new() { ["level"] = 8, ["power"] = 1.5f, ["name"] = "Vega", ["alliance"] = false, ["Device:Locale"] = "de_AT" };
    DateTime _now = new(2026, 1, 31, 12, 0, 0, DateTimeKind.Utc);

    public object? Get(string key) => _attributes.GetValueOrDefault(key);
    public Dictionary<string, object?> GetAllAttributes() => _attributes;
    public DateTime GetServerTime() => _now;
    public DateTime GetDeviceTime() => _now;

    [Theory]
    [InlineData("", true)]
    [InlineData("User:level >= 8", true)]
    [InlineData("User:level > 8 OR User:name = \"Vega\"", true)]
    [InlineData("User:level < 8 AND User:name = \"Vega\"", false)]
    [InlineData("User:power = 1.5", true)]
    [InlineData("User:level > -1", true)]
    [InlineData("User:alliance = false", true)]
    [InlineData("User:alliance", false)]
    [InlineData("User:unknown > 1", false)]
    [InlineData("User:unknown != 1", true)]
    [InlineData("Device:Locale IN [\"de_DE\",\"de_AT\"]", true)]
    [InlineData("Device:Locale IN [\"fr_FR\"]", false)]
    // AND and OR share a level, and the left one comes first.
    [InlineData("TRUE OR TRUE AND FALSE", false)]
    [InlineData("TRUE OR (TRUE AND FALSE)", true)]
    [InlineData("User:level >= ", false)]
    [InlineData("User:level", false)]
    [InlineData("no rule at all", false)]
    public void RulesSayWhomAMessageIsFor(string rule, bool isFor)
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de");
        Assert.Equal(isFor, Rules().Eval(rule));
    }

    [Fact]
    public void ARuleThatIsTooDeepIsRefusedInsteadOfEndingTheGame() =>
        Assert.False(Rules().Eval(string.Concat(Enumerable.Repeat("(", 100_000)) + "TRUE"));

    [Fact]
    public void CapsCountThroughTheirTimeAndWhenTheyWereStored()
    {
        var service = new FrequencyService(new AtomicReference<IClockProvider>(this), new FrequencyPeriodCalculator());
        var message = Message("AND", ("TOTAL", 3, 0), ("MONTH", 1, 1));
        Assert.True(service.CanDisplay(message));
        service.AddImpression(message);
        Assert.Equal([FrequencyUnit.MONTH], service.FrequencyUnitsUnfulfilled(message));

        // The shorter month ends with its last day.
        _now = new DateTime(2026, 2, 28, 12, 0, 1, DateTimeKind.Utc);
        Assert.True(service.CanDisplay(message));
        service.AddImpression(message);
        service.AddImpression(message);

        var restored = Message("OR", ("TOTAL", 3, 0), ("MONTH", 1, 1), ("DAY", 1, 2));
        restored.Frequency!.Stats.MergeState(JsonConvert.DeserializeObject<FrequencyState>(JsonConvert.SerializeObject(message.Frequency!.Stats))!);
        Assert.Equal([FrequencyUnit.TOTAL, FrequencyUnit.MONTH], service.FrequencyUnitsUnfulfilled(restored).Order());
        Assert.True(service.CanDisplay(restored));
        Assert.ThrowsAny<ArgumentException>(static () => Message("AND", ("FORTNIGHT", 1, 1)));
    }

    PredicateService Rules() => new(new AtomicReference<IAttributesProvider?>(this), this, new ErrorReporterManager());

    static InAppMessage Message(string all, params (string Unit, int Impressions, int Period)[] caps) => new()
    {
        Id = "101",
        Frequency = Frequency.GetFrequencyFromJson(new JObject
        {
            ["freqOperator"] = all,
            ["freqOptions"] = new JArray(caps.Select(static cap => new JObject { ["impressions"] = cap.Impressions, ["unit"] = cap.Unit, ["period"] = cap.Period }))
        })
    };
}
