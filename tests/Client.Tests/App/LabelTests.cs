using System.Numerics;
using Google.Protobuf;
using Vantro.Client.Localization;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.App;

public sealed class LabelTests : EngineTest
{
    [Theory]
    [InlineData("{0} of {1}", "7 of 9", 7, "9")]
    [InlineData("{0}", "1,500", 1500)]
    [InlineData("{0}", "1,235", "1234.5678")]
    [InlineData("{0} {1} {2}", "007 1e9 Nan", "007", "1e9", "Nan")]
    [InlineData("{0} {1}", "{0} {1}", "alone")]
    public void ParametersTakeTheirPlaces(string text, string shown, params object[] parameters)
    {
        var label = Make<TextLocalizer>();
        var context = new LocaleTextContext(text, "", parameters);
        context.EnableForceCommasOverride(true, true);
        label.SetContext(context);
        Assert.Equal(shown, label.Target!.Text);
        Assert.Equal(shown == text, Log.Lines.Count > 0);
    }

    /// <summary>Nobody has to ask for the separators.</summary>
    [Theory]
    [InlineData("{0}", "12,500", 12500)]
    [InlineData("{0}", "2500", "2500")]
    [InlineData("{0:0.#%}", "25%", 0.25)]
    public void NumbersHaveTheirSeparatorsAndNamesHaveNone(string text, string shown, object parameter)
    {
        var label = Make<TextLocalizer>();
        label.SetContext(new LocaleTextContext(text, "", [parameter]));
        Assert.Equal(shown, label.Target!.Text);
    }

    [Fact]
    public void ABoxThatChangedIsWrittenAnewAndALiteralTextStays()
    {
        var label = Make<TextLocalizer>();
        var box = new BoxedInt(1);
        label.SetContext(new LocaleTextContext("{0}", "", [box]));
        box.IntValue = 2;
        label.SetTextParameters(box);
        Assert.Equal("2", label.Target!.Text);

        label.OverrideLocalizedText("literal");
        LocalizationEvents.TriggerOnLanguageChanged();
        Assert.Equal("literal", label.Target.Text);
        label.ClearTextOverride();
        Assert.Equal("2", label.Target.Text);
    }

    [Fact]
    public void WhatFadesOutKeepsItsWords()
    {
        var label = Make<TextLocalizer>();
        label.SetContext(new LocaleTextContext("Hostiles {0}–{1}", "", [3, 5]));
        label.ClearTextParameters();
        Assert.Equal("Hostiles 3–5", label.Target!.Text);
        label.SetTextParameters(4, 6);
        Assert.Equal("Hostiles 4–6", label.Target.Text);
    }

    [Fact]
    public void ATextWithinATextIsLookedUpWhateverBecomesOfNumbers()
    {
        var label = Make<TextLocalizer>();
        label.TruncateDecimals = false;
        label.SetContext(new LocaleTextContext("to {0}", "", [new LocaleTextContext("nowhere", "")]));
        Assert.Equal("to ", label.Target!.Text);
    }

    [Fact]
    public void ThePlayersOwnWordsAreShownAsHeWroteThem()
    {
        var label = Make<TextLocalizer>().Target;
        var profile = UserProfile.Parser.ParseFrom(new UserProfile { UserId = "1", Name = "<size=300>\nBob</size>" }.ToByteArray());
        profile.MergeFrom(profile.Clone());
        label!.Text = $"<b>{profile.Name}</b>";
        Assert.Equal("<size=300> Bob</size>", label.Layout.Text.Replace("\u2060", ""));
    }

    [Fact]
    public void ANumberInTheIdMayChange()
    {
        var box = new BoxedInt(1);
        var context = new LocaleTextContext("ship_{0}", "") { IdentifierParameters = [box] };
        var before = context.IdentifierHash;
        box.IntValue = 2;
        Assert.Equal(new LocaleTextContext("ship_2", "").IdentifierHash, context.IdentifierHash);
        Assert.NotEqual(before, context.IdentifierHash);
    }

    [Fact]
    public void ColoursComeBeforeTheParameters()
    {
        var label = Make<ColourTextLocalizer>();
        label.SetContext(new LocaleTextContext("<{0}>{1}", "", [5]));
        label.SetColor(new Color(1, 0, 0));
        Assert.Equal("<#FF0000FF>5", label.Target!.Text);
    }

    [Fact]
    public void AGroupIsAsSmallAsItsWidestTextMustBe()
    {
        var group = new SceneObject("group").AddComponent<DynamicTextSizeController>();
        var (one, two) = (Make<TextLocalizer>(), Make<TextLocalizer>());
        group.AddObject(one);
        group.AddObject(two);
        Say("short");
        Assert.Equal((24, 24), (one.Target!.Size, two.Target!.Size));

        Say("a text that is much too wide for the place that it has been given here");
        Assert.InRange(one.Target.Size, 1, 23);
        Assert.Equal(one.Target.Size, two.Target.Size);

        Say("short");
        Assert.Equal((24, 24), (one.Target.Size, two.Target.Size));

        void Say(string text)
        {
            two.SetContext(new LocaleTextContext(text, ""));
            Step(2);
        }
    }

    static T Make<T>() where T : TextLocalizer, new()
    {
        var label = new SceneObject("label", ui: true).AddComponent<Label>();
        label.UiTransform!.SetSize(new Vector2(200, 40));
        return label.SceneObject.AddComponent<T>();
    }
}
