/*
 * Builds the tree of option contexts behind a settings screen and holds the container now
 * selected. The Add methods wrap the caller's getters, setters and actions in the context for one
 * kind of row, then append it through Add or AddUnlessHidden. Overloads without a parent pass
 * null, which stands for RootOption. Nothing is drawn here: GameSettingsViewController opens
 * StartOption or the root and moves SelectedOption, and the row widgets call the stored callbacks.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.GameSettings;

/// <summary>
/// A settings screen: rows in a tree, and the container that the player looks at. Rows stand in the order in which they are
/// added, under the root when no parent is named. One that is hidden when it is added stays out.
/// </summary>
public class SettingsContext
{
    /// <summary>
    /// Used for the texts built here, except the labels of an AddSelection that names its own
    /// category.
    /// </summary>
    readonly string _locateContextCategory;

    ContainerOptionContext _selectedOption;

    /// <param name="rootTitleIdentifier">The title's text.</param>
    /// <param name="localeContextCategory">Where all texts of the rows are.</param>
    public SettingsContext(string rootTitleIdentifier, string localeContextCategory)
    {
        // Must come before the title is made, because Text reads this field.
        _locateContextCategory = localeContextCategory;
        // Selecting the root at once keeps SelectedOption from being null before a container is
        // opened.
        _selectedOption = RootOption = new RootOptionContext { TitleContext = Text(rootTitleIdentifier) };
    }

    public RootOptionContext RootOption { get; }

    /// <summary>Opened first; null for the root.</summary>
    public ContainerOptionContext? StartOption { get; set; }

    /// <summary>The container shown, never none.</summary>
    public ContainerOptionContext SelectedOption
    {
        get => _selectedOption;
        set
        {
            // A null is logged and the old container stays, so readers can go on without a check.
            if (value == null)
                Debug.LogError("Failed to update SettingsContext.SelectedOption, null value is not permitted!");
            else
                _selectedOption = value;
        }
    }

    /// <summary>
    /// Check the result before using it as a parent: a hidden category gives null, and null as a
    /// parent means the root, so its rows would land there.
    /// </summary>
    public CategoryOptionContext? AddCategory(string labelIdentifier, string titleIdentifier, Func<OptionState>? queryOptionState) =>
        AddCategory(null, labelIdentifier, titleIdentifier, queryOptionState);

    /// <returns>Null when it is hidden.</returns>
    public CategoryOptionContext? AddCategory(ContainerOptionContext? parent, string labelIdentifier, string titleIdentifier,
        Func<OptionState>? queryOptionState) =>
        AddUnlessHidden(parent, new CategoryOptionContext
        {
            LabelContext = OwnText(labelIdentifier), TitleContext = OwnText(titleIdentifier), QueryOptionState = queryOptionState
        });

    public void AddButton(string labelIdentifier, string buttonTextIdentifier, Action onPressed, string iconIdentifier) =>
        AddButton(null, labelIdentifier, buttonTextIdentifier, onPressed, iconIdentifier);

    /// <summary>
    /// A null or empty iconIdentifier gives a button with a label alone and no icon override. No
    /// state query is taken, so the button can't be hidden through this method.
    /// </summary>
    public void AddButton(ContainerOptionContext? parent, string labelIdentifier, string buttonTextIdentifier, Action onPressed, string iconIdentifier) =>
        Add(parent, new ButtonOptionContext
        {
            LabelContext = OwnText(labelIdentifier), Callback = { Callback = onPressed },
            ButtonContext = Button(buttonTextIdentifier, iconIdentifier,
                string.IsNullOrEmpty(iconIdentifier) ? ButtonLayoutType.LabelOnly : ButtonLayoutType.LabelAndIcon)
        });

    public void AddButtonAndText(string labelIdentifier, string buttonTextIdentifier, Action onPressed, Func<string> getValue, string iconIdentifier) =>
        AddButtonAndText(null, labelIdentifier, buttonTextIdentifier, onPressed, getValue, iconIdentifier);

    /// <summary>
    /// getValue is kept and not called here; ButtonAndTextOptionWidget calls it when it sets its
    /// data, so the text follows the current value.
    /// </summary>
    public void AddButtonAndText(ContainerOptionContext? parent, string labelIdentifier, string buttonTextIdentifier, Action onPressed,
        Func<string> getValue, string iconIdentifier) =>
        Add(parent, new ButtonAndTextOptionContext
        {
            LabelContext = OwnText(labelIdentifier), Callback = { Callback = onPressed }, GetCallback = { Callback = getValue },
            ButtonContext = Button(buttonTextIdentifier, iconIdentifier, ButtonLayoutType.LabelAndIcon)
        });

    /// <summary>
    /// Puts the rows under the root, with labels from the screen's own category.
    /// </summary>
    public void AddSelection(string labelIdentifierFormat, IEnumerable<string> valueNames, Func<int> getIndex, Action<int> setIndex) =>
        AddSelection(null, labelIdentifierFormat, valueNames, getIndex, setIndex, null);

    /// <summary>One row for each value; together they are the choice.</summary>
    /// <param name="parent">Where the rows go.</param>
    /// <param name="labelIdentifierFormat">Takes the value's name in lower case.</param>
    /// <param name="valueNames">In the order of their indexes.</param>
    /// <param name="getIndex">The value chosen.</param>
    /// <param name="setIndex">Takes the player's choice.</param>
    /// <param name="labelCategory">Where the labels are when not with the others.</param>
    public void AddSelection(ContainerOptionContext? parent, string labelIdentifierFormat, IEnumerable<string> valueNames, Func<int> getIndex,
        Action<int> setIndex, string? labelCategory)
    {
        // One SafeAction is shared by the rows of this call, so that a pick in one redraws the
        // others. Another AddSelection call makes its own and isn't disturbed.
        var changed = new SafeAction();
        var index = 0;
        // Indexes count from 0. With the format quality_{0} and the names Low and High, the labels
        // are quality_low at 0 and quality_high at 1, and picking the second calls setIndex with
        // 1. The invariant lower case keeps identifiers the same whatever the player's language.
        foreach (var name in valueNames)
            Add(parent, new SelectionItemOptionContext
            {
                LabelContext = OwnText(string.Format(labelIdentifierFormat, name.ToLowerInvariant()), labelCategory), Index = index++,
                GetCallback = { Callback = getIndex }, SetCallback = { Callback = setIndex }, ChangedCallback = changed
            });
    }

    public void AddSlider(string labelIdentifier, Func<float> getValue, Action<float> setValue, Func<OptionState>? queryOptionState,
        LocaleTextContext[]? localizedValues, bool wholeNumbers, float min, float max) =>
        AddSlider(null, labelIdentifier, getValue, setValue, queryOptionState, localizedValues, wholeNumbers, min, max);

    /// <summary>
    /// The state query decides at this moment whether the slider is added; a hidden one is dropped
    /// and the caller isn't told. The limits and localizedValues go to the row as given.
    /// </summary>
    public void AddSlider(ContainerOptionContext? parent, string labelIdentifier, Func<float> getValue, Action<float> setValue,
        Func<OptionState>? queryOptionState, LocaleTextContext[]? localizedValues, bool wholeNumbers, float min, float max) =>
        AddUnlessHidden(parent, new SliderOptionContext
        {
            LabelContext = Text(labelIdentifier), GetCallback = { Callback = getValue }, SetCallback = { Callback = setValue },
            QueryOptionState = queryOptionState, LocalizedValues = localizedValues, WholeNumbers = wholeNumbers, Min = min, Max = max
        });

    public void AddText(string labelIdentifier, Func<string> getValue, Func<OptionState>? queryOptionState) =>
        AddText(null, labelIdentifier, getValue, queryOptionState);

    /// <summary>
    /// The text comes from getValue when the row needs it. As with the slider, a row hidden at this
    /// moment is left out without a sign to the caller.
    /// </summary>
    public void AddText(ContainerOptionContext? parent, string labelIdentifier, Func<string> getValue, Func<OptionState>? queryOptionState) =>
        AddUnlessHidden(parent, new TextOptionContext
        {
            LabelContext = Text(labelIdentifier), GetCallback = { Callback = getValue }, QueryOptionState = queryOptionState
        });

    public void AddToggle(string labelIdentifier, Func<bool> getValue, Action<bool> setValue) => AddToggle(null, labelIdentifier, getValue, setValue);

    /// <summary>
    /// Takes no state query, so the toggle goes into the tree without the hidden check.
    /// </summary>
    public void AddToggle(ContainerOptionContext? parent, string labelIdentifier, Func<bool> getValue, Action<bool> setValue) =>
        Add(parent, new ToggleOptionContext
        {
            LabelContext = OwnText(labelIdentifier), GetCallback = { Callback = getValue }, SetCallback = { Callback = setValue }
        });

    public DropdownDrawerOptionContext? AddDropdownDrawer(string labelIdentifier, DropdownDrawerDataContext dropdownContext, Func<OptionState>? queryOptionState) =>
        AddDropdownDrawer(null, labelIdentifier, dropdownContext, queryOptionState);

    /// <summary>
    /// Returns null when the row is hidden; otherwise the caller can still set GetOtherValue on the
    /// result.
    /// </summary>
    public DropdownDrawerOptionContext? AddDropdownDrawer(ContainerOptionContext? parent, string labelIdentifier, DropdownDrawerDataContext dropdownContext,
        Func<OptionState>? queryOptionState)
    {
        // Fills in only a missing title, so the drawer is headed like its row unless the caller
        // chose a title. This changes the caller's own object, and does so even when the row then
        // proves hidden.
        dropdownContext.Title ??= Text(labelIdentifier);
        return AddUnlessHidden(parent, new DropdownDrawerOptionContext
        {
            LabelContext = Text(labelIdentifier), DropdownContext = dropdownContext, QueryOptionState = queryOptionState
        });
    }

    public SectionSwitchOptionContext AddSectionSwitch(string labelIdentifier, SectionID sectionId) => AddSectionSwitch(null, labelIdentifier, sectionId);

    /// <summary>
    /// The result is never null, since no hidden check is made.
    /// </summary>
    public SectionSwitchOptionContext AddSectionSwitch(ContainerOptionContext? parent, string labelIdentifier, SectionID sectionId) =>
        Add(parent, new SectionSwitchOptionContext { LabelContext = OwnText(labelIdentifier), SectionId = sectionId });

    public UniverseSelectionItemOptionContext AddUniverseTransferSectionSwitch(string labelIdentifier, LocaleTextContext nameContext,
        LocaleTextContext regionContext) =>
        AddUniverseTransferSectionSwitch(null, labelIdentifier, nameContext, regionContext);

    /// <summary>
    /// The target isn't a parameter, because this kind of row has SectionID.ServerTransfer fixed in
    /// its context. The name and region are only for showing.
    /// </summary>
    public UniverseSelectionItemOptionContext AddUniverseTransferSectionSwitch(ContainerOptionContext? parent, string labelIdentifier,
        LocaleTextContext nameContext, LocaleTextContext regionContext) =>
        Add(parent, new UniverseSelectionItemOptionContext
        {
            LabelContext = OwnText(labelIdentifier), NameContext = nameContext, RegionContext = regionContext
        });

    /// <summary>
    /// Appends at the end of the parent's rows and returns the option in its own type, so that the
    /// public methods can hand it on.
    /// </summary>
    T Add<T>(ContainerOptionContext? parent, T option) where T : OptionContext
    {
        (parent ?? RootOption).AddChild(option);
        return option;
    }

    /// <summary>
    /// OptionState is read once, before the option joins the tree. Nothing here adds it later when
    /// the state changes, so the caller would have to add it again.
    /// </summary>
    T? AddUnlessHidden<T>(ContainerOptionContext? parent, T option) where T : OptionContext =>
        option.OptionState == OptionState.Hidden ? null : Add(parent, option);

    /// <summary>
    /// The label settings are always overridden, the icon settings only when an identifier is
    /// given. The layout is left to the caller, as AddButton chooses it by the icon and
    /// AddButtonAndText uses a fixed one.
    /// </summary>
    GenericButtonContext Button(string textIdentifier, string iconIdentifier, ButtonLayoutType layout) => new()
    {
        MainTextContext = OwnText(textIdentifier), OverrideLabelConfiguration = true, ActionIconIdentifier = iconIdentifier,
        OverrideIconConfiguration = !string.IsNullOrEmpty(iconIdentifier), LayoutType = layout
    };

    /// <summary>
    /// Unlike OwnText, leaves OverrideBaseIdentifier unset. The root title and the slider, text and
    /// dropdown rows use it, so swapping the two changes how their labels treat the template's
    /// text.
    /// </summary>
    LocaleTextContext Text(string identifier) => new(identifier, _locateContextCategory);

    /// <summary>The label that shows it forgets the text of its template.</summary>
    LocaleTextContext OwnText(string identifier, string? category = null) =>
        new(identifier, string.IsNullOrEmpty(category) ? _locateContextCategory : category) { OverrideBaseIdentifier = true };
}
