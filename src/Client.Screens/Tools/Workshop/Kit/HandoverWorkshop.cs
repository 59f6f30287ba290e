/*
 * Builds at start what these parts can't have stored beforehand: a carousel context with its
 * callbacks, and the words for an upgrade button. Turn and Choose play the carousel's part by
 * calling those callbacks themselves, with the shown index as the only state between them. Join
 * and Follow each pass a stored object on, to the seat and to the section manager.
 */
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>Makes what parts of the kit only get while the game runs: a player's seat, a link to follow, a list that turns, the words of an action.</summary>
public sealed class HandoverWorkshop : Behaviour
{
    [Stored] PlayerController seat;
    [Stored] Label seatText;
    [Stored] BaseDeepLink link;
    [Stored] Label shipText;
    [Stored] Label chosenText;
    [Stored] ActionElementWidget action;

    CarouselDataContext _ships = null!;
    int _shown;

    protected override void OnStarted()
    {
        var ships = new List<object> { "Hauler", "Courier", "Cruiser" };
        _ships = new CarouselDataContext(ships)
        {
            SortFunctions = [new SortFunction(false, "", static (a, b) => string.CompareOrdinal((string)a, (string)b))],
            OnItemChanged = (ship, isShown) => shipText.Text = isShown ? $"{ship}" : "",
            OnItemActivated = ship => chosenText.Text = $"{ship}"
        };
        // Ordinal order gives Courier, Cruiser, Hauler. It comes before Turn(0), which writes the
        // first name.
        ships.Sort(_ships.SortFunctions[0].Ascending);
        Turn(0);

        var words = SettingsAsset.Create<GenericActionLocaleSetting>();
        words.Setup(Domain.Modules, ActionType.Upgrade);
        words.DefaultButtonContext.OverrideLabelConfiguration = true;
        words.DefaultButtonContext.MainTextContext = new LocaleTextContext("Hurry", "") { OverrideBaseIdentifier = true };
        action.LocaleSettings = words;
        action.BindDataContext(new WorkshopOrders(), GameWidgetWorkshop.NewModule(ActionStatus.Ready));
        action.RefreshAppearance();
    }

    /// <summary>A seat is taken once.</summary>
    public void Join() => seatText.Text = seat.InitializeController(0) ? "Welcome" : "Is here";

    public void Follow() => Hub.SectionManager.TriggerSectionChange(new SectionData { Parameter = new DeepLinkContext { DeepLink = link } });

    public void Turn(int step)
    {
        // The old ship has to be hidden first, because hiding empties the same label that showing
        // fills.
        _ships.OnItemChanged?.Invoke(_ships.Data[_shown], false);
        // Adding the count keeps a step back from going below zero: from 0 by -1 gives (0 - 1 + 3)
        // % 3 = 2. Steps must not be lower than minus the count.
        _shown = (_shown + step + _ships.Data.Count) % _ships.Data.Count;
        _ships.OnItemChanged?.Invoke(_ships.Data[_shown], true);
    }

    public void Choose() => _ships.OnItemActivated?.Invoke(_ships.Data[_shown]);
}
