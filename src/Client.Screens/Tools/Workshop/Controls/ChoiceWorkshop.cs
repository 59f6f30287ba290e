/*
 * Keeps one index into the ships and lets every control read and change it. Events of the toggles
 * and the drop-down, the drawer's callback and the setters of CurrentIndex and SelectedTabIndex
 * all lead to Choose, which stores the index, updates the controls through Show and then raises
 * IndexChangedEvent.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>One list of ships to choose from by toggles, by a drop-down, by two arrows and by tabs. What one chooses, all show.</summary>
public sealed class ChoiceWorkshop : Behaviour, IDataContextProvider, ITabBar, IIndexed
{
    [Stored] CanvasController screen;
    [Stored] CanvasController drawer;
    [Stored] GenericToggleGroup toggles;
    [Stored] Dropdown dropdown;
    [Stored] TabBarViewController tabs;
    [Stored] Label stepText;
    [Stored] string[] ships = [];

    List<GenericButtonContext> options = [];
    int index;

    public event Action<int>? IndexChangedEvent;

    public int CurrentIndex { get => index; set => Choose(value); }
    public bool LastMovementWasToIncrement { get; set; }
    public int ListCount => options.Count;

    public IList DataTabs => options;
    public int Pip => 0;
    public PipTypeFilter[]? Pips => null;
    public int SelectedTabIndex { get => index; set => Choose(value); }
    public InputAction[]? ShortcutInputActions => null;

    protected override void OnStarted()
    {
        // Filled before the screen is bound, because binding hands over this object, whose
        // DataTabs and ListCount come from options.
        options = [.. ships.Select(Option)];
        screen.BindDataContext(this, this);
        // There may be fewer toggles than ships, so only as many options as there are toggles are
        // bound.
        toggles.BindDataContext(this, options.Take(toggles.ToggleWidgets.Length).ToArray());
        toggles.ToggleElementStateChangedEvent += (_, place) => Choose(place);
        dropdown.SetOptions(ships.Select(Option).ToList(), index);
        dropdown.OnSelectedOptionChangeEvent += (chosen, _) => Choose(chosen);
        Show();
        screen.Show();
    }

    /// <summary>The list that all screens share.</summary>
    public void OpenDrawer()
    {
        // The drawer gets a function for the index, not its value, so it can ask for the current
        // choice later.
        drawer.BindDataContext(this, new DropdownDrawerDataContext([.. ships.Select(Option)], ChooseInDrawer, () => index));
        drawer.Show();
    }

    void ChooseInDrawer(int value)
    {
        Choose(value);
        drawer.Hide();
    }

    void Choose(int value)
    {
        // Ends the circle in which Show sets a control and that control reports the same choice
        // back; this works because index is stored before Show runs.
        if (value == index)
            return;

        index = value;
        Show();
        IndexChangedEvent?.Raise(value);
    }

    void Show()
    {
        stepText.Text = $"{ships[index]}  {index + 1} / {ships.Length}";
        // A ship without a toggle gives the place after the last one: with 3 toggles, index 4
        // passes 3.
        toggles.SetDefaultToggle(index < toggles.ToggleWidgets.Length ? index : toggles.ToggleWidgets.Length);
        tabs.TabBar.SelectElement(index);
        if (dropdown.SelectedIndex != index)
            dropdown.SelectedIndex = index;
    }

    static GenericButtonContext Option(string ship) => new()
    {
        OverrideLabelConfiguration = true, MainTextContext = new LocaleTextContext(ship, "") { OverrideBaseIdentifier = true },
        AppearanceType = ButtonAppearanceType.Secondary
    };
}
