/*
 * Checks the settings menu from its data to its widgets. SettingsContext turns calls such as
 * AddToggle into a tree of row contexts under RootOption, and the widgets draw a row when it is
 * bound and report the player's changes through the callbacks given there. Show builds a widget
 * with its control and binds it, and Wire fills the private fields that a template would. Most
 * tests collect the reported values in changes, so that a callback too many shows up as well as
 * one that is missing.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.GameSettings;
using Xunit;

namespace Vantro.Client.Tests.App;

public class SettingsRowTests : HubTest
{
    readonly SettingsContext settings = new("title", "game_settings");
    readonly List<string> changes = [];

    [Fact]
    public void RowsStandInOrderUnderTheirParentAndHiddenOnesStayOut()
    {
        // A hidden category gives null and leaves no row, while a disabled one is still listed.
        Assert.Null(settings.AddCategory("secret", "secret_title", () => OptionState.Hidden));
        var sound = settings.AddCategory("sound", "sound_title", () => OptionState.VisibleDisabled);
        // The choices are put into the pattern in lower case, so HIGH becomes volume_high, and
        // each row's index is its place in the list.
        settings.AddSelection(sound, "volume_{0}", ["Low", "HIGH"], () => 0, _ => { }, "audio");
        settings.AddText("version", () => "1", null);
        settings.AddButton("help", "open", () => { }, "");
        settings.AddButton("news", "open", () => { }, "icon_news");

        Assert.Equal(["sound", "version", "help", "news"], settings.RootOption.Children.Select(row => row.LabelContext!.Identifier));
        Assert.Equal(["audio volume_low 0", "audio volume_high 1"],
            sound!.Children.Cast<SelectionItemOptionContext>().Select(row => $"{row.LabelContext!.Category} {row.LabelContext.Identifier} {row.Index}"));
        Assert.Equal([(ButtonLayoutType.LabelOnly, false), (ButtonLayoutType.LabelAndIcon, true)],
            settings.RootOption.Children.OfType<ButtonOptionContext>().Select(row => (row.ButtonContext.LayoutType, row.ButtonContext.OverrideIconConfiguration)));

        settings.SelectedOption = sound;
        // Setting null is ignored, so the last selected row stays.
        settings.SelectedOption = null!;
        Assert.Same(sound, settings.SelectedOption);
    }

    [Fact]
    public void AChoiceIsToldOnceAndOneThatTheOwnerRefusesCanBeMadeAgain()
    {
        var (chosen, accepts) = (0, true);
        settings.AddSelection("language_{0}", ["en", "de", "fr"], () => chosen, index =>
        {
            changes.Add($"{index}");
            // The getter reads chosen, so leaving it unchanged is how the owner refuses a choice.
            chosen = accepts ? index : chosen;
        });
        var group = new SceneObject("group").AddComponent<ToggleGroup>();
        // The group has to be set before the row is bound, which Show sees to by calling prepare
        // first. ToArray builds the widgets once; a lazy sequence would build new ones at each
        // pass.
        var toggles = settings.RootOption.Children.Select(row => Show<SelectionItemOptionWidget, Toggle>(row, toggle => toggle.Group = group)).ToArray();
        Assert.Equal([true, false, false], toggles.Select(toggle => toggle.IsOn));

        // This one is already on, so nothing is told and the first entry in changes is 1.
        toggles[0].IsOn = true;
        toggles[1].IsOn = true;
        Assert.Equal([false, true, false], toggles.Select(toggle => toggle.IsOn));

        accepts = false;
        // The refused choice is told as 2, then the toggles return to index 1 without telling 1
        // again. That is why choosing it once more is told as a second 2.
        toggles[2].IsOn = true;
        Assert.Equal([false, true, false], toggles.Select(toggle => toggle.IsOn));
        toggles[2].IsOn = true;
        Assert.Equal(["1", "2", "2"], changes);
    }

    [Fact]
    public void ASliderWithNamedValuesRunsOverTheirPlacesAndDrawingItChangesNothing()
    {
        // With three named values the slider runs from 0 to 2, and the limits 5 and 9 have no
        // effect.
        settings.AddSlider("quality", () => 2, value => changes.Add($"{value}"), null,
            [new("low", ""), new("middle", ""), new("high", "")], false, 5, 9);
        Label? label = null;
        // The label is made in prepare, which runs before the wiring that reads it, so it isn't
        // null there.
        var slider = Show<SliderOptionWidget, Slider>(settings.RootOption.Children[0], slider =>
        {
            label = new SceneObject("value").AddComponent<Label>();
            label.SceneObject.AddComponent<TextLocalizer>();
        }, widget => Wire(widget, "_valueLabel", label!.GetComponent<TextLocalizer>()!));
        Assert.Equal((0, 2, 2, "high"), (slider.Min, slider.Max, slider.Value, label!.Text));
        Assert.Empty(changes);

        // Rounds to place 1, so the callback gets the whole number and the label its name.
        slider.Value = 0.7f;
        Assert.Equal("middle", label.Text);
        Assert.Equal(["1"], changes);
    }

    [Fact]
    public void ARowThatIsDrawnLateDoesNotCountAsSwitched()
    {
        settings.AddToggle("music", () => true, value => changes.Add($"{value}"));
        SceneObject? row = null;
        // The row is switched off before it is bound, so the toggle keeps its default of off until
        // the row is shown. It then takes the value true from the getter, and that must not reach
        // the callback.
        var toggle = Show<ToggleOptionWidget, Toggle>(settings.RootOption.Children[0], _ => { }, widget => (row = widget.SceneObject).SetActive(false));
        Assert.False(toggle.IsOn);
        row!.SetActive(true);
        Assert.True(toggle.IsOn);
        Assert.Empty(changes);

        toggle.IsOn = false;
        Assert.Equal(["False"], changes);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AButtonThatCannotBePressedSaysWhy(bool canPress)
    {
        settings.AddButton("account", "link", () => changes.Add("pressed"), "");
        var row = (ButtonOptionContext)settings.RootOption.Children[0];
        row.ButtonContext.Interactable = canPress;
        row.ButtonToolTipDescription = new LocaleTextContext("no_connection", "");

        var control = new SceneObject("button");
        var click = control.AddComponent<Button>();
        control.AddComponent<SemaphoreButtonListener>();
        var tooltip = new SceneObject("tooltip").AddComponent<TooltipTrigger>();
        var widget = new SceneObject("row").AddWhole<ButtonOptionWidget>();
        Wire(widget, "_button", control.AddComponent<GenericButtonWidget>());
        Wire(widget, "_buttonToolTip", tooltip);
        widget.BindDataContext(null, row);
        Assert.Equal((canPress, !canPress), (click.Interactable, tooltip.SceneObject.ActiveSelf));
        Assert.Equal("no_connection", tooltip.Description!.Identifier);

        // Invoke raises the event directly, past the Interactable flag, so pressed is noted in
        // both cases. The click after the release adds nothing, which shows that the widget has
        // let go of the button.
        click.Clicked.Invoke();
        widget.ReleaseDataContext();
        click.Clicked.Invoke();
        Assert.Equal(["pressed"], changes);
    }

    [Fact]
    public void ARowOfKeysHidesThePlacesItDoesNotNeed()
    {
        var places = Enumerable.Range(0, 3).Select(i => new SceneObject($"{i}").AddComponent<KeybindShortcutOptionItemWidget>()).ToArray();
        var widget = new SceneObject("row").AddWhole<KeybindShortcutOptionWidget>();
        Wire(widget, "_keybindItems", places);
        var action = new InputAction { Bindings = [new(), new(), new()] };
        widget.BindDataContext(null, new KeybindShortcutOptionContext { InputAction = action, BindingIndices = [0, 2] });
        // Places are filled in order with the listed bindings, so the second place shows binding
        // 2. The third has none and is hidden.
        Assert.Equal([(true, 0), (true, 2), (false, 0)], places.Select(place => (place.SceneObject.ActiveSelf, place.Context.BindingIndex)));
    }

    [Fact]
    public void ThePanelShowsEachRowInItsTemplateAndOpensCategories()
    {
        var sound = settings.AddCategory("sound", "sound_title", null);
        settings.AddToggle("music", () => true, _ => { });
        // No template below fits a slider, so this row is left out of the list without an error.
        settings.AddSlider("no_template", () => 0, _ => { }, null, null, false, 0, 1);
        settings.AddToggle(sound, "effects", () => true, _ => { });

        var holder = new SceneObject("list", ui: true);
        // The list is kept inactive until its templates are set, so that it doesn't become active
        // without them.
        holder.SetActive(false);
        var list = holder.AddComponent<MultiTemplateDynamicListContainer>();
        Wire(list, "_templates", new[] { Template<CategoryOptionWidget>(), Template<ToggleOptionWidget>() });
        holder.SetActive(true);
        var panel = new SceneObject("panel").AddComponent<OptionTabPanelWidget>();
        Wire(panel, "_container", list);
        // The panel is bound anew from within the callback of one of its own rows, so it has to
        // bear losing that row during the call.
        panel.OnCategorySelected = category =>
        {
            changes.Add(category.LabelContext!.Identifier);
            panel.BindDataContext(null, category.Children);
        };

        panel.BindDataContext(null, settings.RootOption.Children);
        // Binding the same rows again must not double them.
        panel.BindDataContext(null, settings.RootOption.Children);
        Assert.Equal([sound, settings.RootOption.Children[1]], list.Instances.Select(row => row.Context));

        sound!.Callback.Trigger(sound);
        Assert.Equal(["sound"], changes);
        Assert.Equal(sound.Children, list.Instances.Select(row => row.Context));
        // The category's row is no longer shown, so its callback must not reach the panel any
        // more.
        sound.Callback.Trigger(sound);
        Assert.Single(changes);
    }

    static SceneObject Template<T>() where T : Widget, new() => new SceneObject(typeof(T).Name, ui: true).AddComponent<T>().SceneObject;

    /// <summary>A row as its template would have it.</summary>
    static TControl Show<TWidget, TControl>(OptionContext row, Action<TControl> prepare, Action<TWidget>? wire = null)
        where TWidget : Widget, new() where TControl : Selectable, new()
    {
        // The order matters: the control is prepared and wired into the widget before the row is
        // bound, because binding already reads and sets it.
        var control = new SceneObject("control").AddComponent<TControl>();
        prepare(control);
        var widget = new SceneObject("row").AddWhole<TWidget>();
        // Any control that isn't a Toggle goes to _slider, so a third kind of control needs a case
        // of its own here.
        Wire(widget, control is Toggle ? "_toggle" : "_slider", control);
        wire?.Invoke(widget);
        widget.BindDataContext(null, row);
        return control;
    }

    static void Wire(object component, string field, object value)
    {
        var type = component.GetType();
        // Reflection doesn't return the private fields of base types, so each type is searched in
        // turn. A name that none of them declares runs past object and ends in a
        // NullReferenceException.
        while (type!.GetField(field, BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.DeclaredOnly) == null)
            type = type.BaseType;
        type.GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(component, value);
    }
}
