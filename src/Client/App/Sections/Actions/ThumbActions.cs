/*
 * Maps the screen's edge buttons, named by Type, to stored actions. GetSectionChangeAction does
 * the lookup and both GetAction and GetIdRefs go through it, so a button without an action gives
 * null from either. Actions added by features have no Type and sit in _places. WithFollowers puts
 * them in line: the given action first, then depth first each place whose After is that action's
 * SectionID. The places must not form a circle through After, or that walk finds no end.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.SectionChange;

/// <summary>Where the buttons at the edges of the screen lead.</summary>
public class ThumbActions : SettingsAsset
{
    [Stored(Optional = true)] SectionChangeAction? _navigationSystem;
    [Stored(Optional = true)] SectionChangeAction? _navigationGalaxy;
    [Stored(Optional = true)] SectionChangeAction? _officerInventory;
    [Stored] SectionChangeAction _shipConstruction = null!;
    [Stored(Optional = true)] SectionChangeAction? _shopList;
    [Stored(Optional = true)] SectionChangeAction? _starbaseInterior;
    [Stored] SectionChangeAction _starbaseExterior = null!;
    [Stored(Optional = true)] SectionChangeAction? _shopFactions;
    [Stored] SectionChangeAction _alliance = null!;
    [Stored(Optional = true)] SectionChangeAction? _inbox;
    [Stored(Optional = true)] SectionChangeAction? _starbaseDefenses;
    [Stored(Optional = true)] SectionChangeAction? _inventoryList;
    [Stored(Optional = true)] SectionChangeAction? _refinery;
    [Stored] SectionChangeAction _command = null!;
    [Stored(Optional = true)] SectionChangeAction? _minigames;

    /// <summary>The buttons that features add, by a file NAME.place.xml beside them.</summary>
    [Stored] SectionChangeAction[] _places = [];

    /// <summary>
    /// A new member also needs an arm in GetSectionChangeAction, otherwise it falls to the default
    /// and leads nowhere.
    /// </summary>
    public enum Type
    {
        NavigationSystem, NavigationGalaxy, OfficerInventory, ShipConstruction, ShopList, StarbaseInterior, StarbaseExterior, ShopFactions, Alliance,
        Inbox, StarbaseDefenses, InventoryList, Refinery, Command, Minigames
    }

    /// <summary>
    /// If place P has After set to section S, and place Q has After set to P's section,
    /// WithFollowers gives S, P, Q for the action of S.
    /// </summary>
    public IReadOnlyList<SectionChangeAction> Places => _places;

    /// <summary>Null for a button that leads nowhere.</summary>
    public SectionChangeAction? GetSectionChangeAction(Type type) => type switch
    {
        Type.NavigationSystem => _navigationSystem,
        Type.NavigationGalaxy => _navigationGalaxy,
        Type.OfficerInventory => _officerInventory,
        Type.ShipConstruction => _shipConstruction,
        Type.ShopList => _shopList,
        Type.StarbaseInterior => _starbaseInterior,
        Type.StarbaseExterior => _starbaseExterior,
        Type.ShopFactions => _shopFactions,
        Type.Alliance => _alliance,
        Type.Inbox => _inbox,
        Type.StarbaseDefenses => _starbaseDefenses,
        Type.InventoryList => _inventoryList,
        Type.Refinery => _refinery,
        Type.Command => _command,
        Type.Minigames => _minigames,
        _ => null
    };

    public ISectionChangeAction? GetAction(Type type) => GetSectionChangeAction(type);

    /// <summary>A button has the name and the picture of its section.</summary>
    public IdRefs? GetIdRefs(Type type) => GetSectionChangeAction(type) is { } action ? IdRefsOf(action) : null;

    /// <summary>
    /// One number serves as both ids, so the text and the picture have to be filed under the
    /// numeric value of the SectionID.
    /// </summary>
    public static IdRefs IdRefsOf(SectionChangeAction action) => new() { LocaId = (int)action.SectionID, ArtId = (int)action.SectionID };

    /// <summary>An action, and those that features put behind it.</summary>
    public IEnumerable<SectionChangeAction> WithFollowers(SectionChangeAction action) =>
        _places.Where(place => place.After == action.SectionID).SelectMany(WithFollowers).Prepend(action);
}
