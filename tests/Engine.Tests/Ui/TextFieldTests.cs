/*
 * Works a TextField as a player would, with keys, mouse, clipboard and composed text, and compares
 * its text, its label and the events it sends. Both kinds of event go into one list, a change as
 * the bare text and the end of editing with "end " before it, so their order is checked too. A
 * test gives the field focus by a click or by Focus before it types, because a field without focus
 * ignores keys.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Text;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Engine.Tests.Ui;

/// <summary>Letters are 10 units wide here.</summary>
[Collection("engine")]
public sealed class TextFieldTests : IDisposable
{
    private readonly UiScene scene = new();
    private readonly TextField field;
    private readonly List<string> told = [];

    public TextFieldTests()
    {
        field = scene.Add<Image>("field", 0, 0, 200, 40).SceneObject.AddComponent<TextField>();
        field.Label = scene.Add<Label>("text", 0, 0, 200, 40, field.SceneObject);
        field.Label.Size = 20;
        field.Changed.Add(told.Add);
        field.Ended.Add(text => told.Add($"end {text}"));
    }

    public void Dispose() => scene.Dispose();

    [Fact]
    public void Takes_keys_in_their_order_and_tells_of_each_change()
    {
        // Typed text arrives as one event and so tells once. Two steps left put the caret after
        // "fle", Backspace makes "flet", and "ee" goes in after "fl". Shift with the right arrow
        // selects the "f" that "F" then replaces. Moving the caret tells nothing.
        scene.Click(100, 20);
        scene.Type("fleet");
        scene.Tap(Key.LeftArrow);
        scene.Tap(Key.LeftArrow);
        scene.Tap(Key.Backspace);
        scene.Type("ee");
        scene.Tap(Key.Home);
        scene.Tap(Key.RightArrow, Key.LeftShift);
        scene.Type("F");
        scene.Tap(Key.Enter);
        Assert.Equal(["fleet", "flet", "fleeet", "Fleeet", "end Fleeet"], told);
        Assert.False(field.IsFocused);

        scene.Type("x");
        Assert.Equal("Fleeet", field.Text);
    }

    [Fact]
    public void Selects_by_mouse_and_uses_the_clipboard()
    {
        field.Text = "two fleets";
        // At 10 units a letter, 40 lies just before the "f" and 101 just past the last letter.
        scene.Press(40, 20);
        scene.MoveTo(60, 20);
        scene.MoveTo(101, 20);
        scene.Lift();
        scene.Tap(Key.X, Key.LeftCtrl);
        Assert.Equal(("two ", "fleets"), (field.Text, Clipboard.Text));
        scene.Tap(Key.Home);
        scene.Tap(Key.V, Key.LeftCtrl);
        Assert.Equal("fleetstwo ", field.Text);

        // The pause of 0.4 seconds keeps the earlier press apart from the double click, which
        // selects the word "fleetstwo" and leaves the space after it.
        scene.Step(20);
        scene.Click(20, 20);
        scene.Click(20, 20);
        scene.Type("A");
        Assert.Equal("A ", field.Text);
        scene.Tap(Key.Escape);
        // Escape brings back the text from before the editing began, not the one before the last
        // change.
        Assert.Equal("end two fleets", told[^1]);
    }

    [Fact]
    public void Whoever_types_a_number_replaces_the_one_that_stood_there_but_a_letter_leaves_it_alone()
    {
        (field.Content, field.Text) = (TextContent.Integer, "1");
        // Focus selects what is there, so "50" replaces the "1" and doesn't make "150". A refused
        // letter must not delete the selection either.
        field.Focus();
        scene.Type("x");
        Assert.Equal("1", field.Text);
        scene.Type("50");
        Assert.Equal("50", field.Text);
    }

    /// <summary>
    /// What doesn't fit is left out and the rest stays: a minus counts only in front, a second
    /// point or @ is dropped, and a name gets its capitals and single spaces. In plain text a line
    /// break of two characters becomes one space, and the rocket, a surrogate pair, stays whole.
    /// </summary>
    [Theory]
    [InlineData(TextContent.Integer, "a-1-2.3", "-123")]
    [InlineData(TextContent.Decimal, "1.5.2", "1.52")]
    [InlineData(TextContent.Name, "ana  maria7", "Ana Maria")]
    [InlineData(TextContent.Alphanumeric, "a b_3é", "ab3")]
    [InlineData(TextContent.Email, "a..b@@c.d", "a.b@c.d")]
    [InlineData(TextContent.Plain, "a\r\nb\t🚀", "a b 🚀")]
    public void Lets_in_what_its_content_allows(TextContent content, string typed, string expected)
    {
        field.Content = content;
        field.Focus();
        scene.Type(typed);
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void Shows_composed_text_before_it_counts_and_keeps_limit_and_own_rules()
    {
        field.Limit = 4;
        field.Validate += static (_, _, c) => c == new Rune('x') ? default : Rune.ToUpperInvariant(c);
        field.Focus();
        scene.Type("ab");
        InputQueue.Push(InputEvent.Composing("にほ"));
        scene.Step();
        // Composed text shows in the label only; Text keeps what has been entered.
        Assert.Equal(("AB", "ABにほ"), (field.Text, field.Label!.Text));
        Assert.True(TextInput.Area is { } caret && caret.Contains(new Vector2(60, 20)));
        scene.Type("日本語x");
        // The entered text takes the place of the composed one, and only two more letters fit into
        // the limit of 4.
        Assert.Equal(("AB日本", "AB日本"), (field.Text, field.Label.Text));
    }

    /// <summary>Arabic and Hebrew begin at the right.</summary>
    [Theory]
    [InlineData("سلام", Key.RightArrow, "سلاxم")]
    [InlineData("سلام", Key.LeftArrow, "سلامx")]
    [InlineData("fleet", Key.LeftArrow, "fleext")]
    public void An_arrow_leads_where_it_points(string typed, Key arrow, string expected)
    {
        field.Focus();
        scene.Type(typed);
        // After typing, the caret stands at the left end of an Arabic word. The right arrow
        // therefore goes back over the last letter, and the left arrow has nowhere to go.
        scene.Tap(arrow);
        scene.Type("x");
        Assert.Equal(expected, field.Text);
    }

    /// <summary>On a French keyboard A stands where others have Q.</summary>
    [Fact]
    public void Selects_all_with_the_key_that_has_an_A_on_it()
    {
        var usual = Keyboard.DisplayName;
        // The name is static and outlives the test, hence the finally block.
        Keyboard.DisplayName = static key => key switch { Key.Q => "A", Key.A => "Q", _ => key.ToString() };
        try
        {
            field.Focus();
            scene.Type("old");
            // This key shows a Q here, so it selects nothing and "er" is added to "old".
            scene.Tap(Key.A, Key.LeftCtrl);
            scene.Type("er");
            Assert.Equal("older", field.Text);
            scene.Tap(Key.Q, Key.LeftCtrl);
            scene.Type("new");
            Assert.Equal("new", field.Text);
        }
        finally
        {
            Keyboard.DisplayName = usual;
        }
    }

    [Fact]
    public void Hides_a_password_and_keeps_the_caret_in_view()
    {
        field.Content = TextContent.Password;
        field.Focus();
        scene.Type("secret");
        scene.Tap(Key.A, Key.LeftCtrl);
        // The clipboard is shared, so it is set first; copying a password must leave it as it was.
        Clipboard.Text = "";
        scene.Tap(Key.C, Key.LeftCtrl);
        Assert.Equal(("••••••", ""), (field.Label!.Text, Clipboard.Text));

        field.Content = TextContent.Plain;
        scene.Type(new string('w', 50));
        // The line is some 500 units long in a field of 200, so the caret must show at the right
        // edge.
        Assert.InRange(TextInput.Area!.Value.Center.X, 190, 201);
        scene.Tap(Key.Home);
        Assert.InRange(TextInput.Area.Value.Center.X, -1, 5);
    }

    /// <summary>The end of a long line, and the caret there, lie far beyond the field until it moves them into its mask.</summary>
    [Fact]
    public void Shows_the_end_of_a_line_that_is_many_times_as_long_as_the_field()
    {
        field.SceneObject.AddComponent<RectMask>();
        field.Focus();
        scene.Step();
        var before = DrawList.Current.Commands.Length;
        scene.Type(new string('w', 200));
        scene.Step();
        Assert.Contains(DrawList.Current.Commands.ToArray(), static command => command.Text != null);
        // The line of 2000 units has to add exactly one command: none would mean that it was left
        // out as lying outside the mask.
        Assert.Equal(before + 1, DrawList.Current.Commands.Length);
    }
}
