namespace Orvex.LocalServer.Tournaments;

/// <summary>What events count. The table has them in small letters.</summary>
internal enum Deed
{
    /// <summary>A hostile or a ship of a faction is beaten.</summary>
    Beaten,

    /// <summary>A ship or the station of somebody from the rival's server is beaten.</summary>
    Rivals,

    /// <summary>Freight is mined, unit by unit.</summary>
    Mined,

    /// <summary>A fleet has come to where it was sent.</summary>
    Flown,

    /// <summary>A module has a new level.</summary>
    Built,

    /// <summary>A project has a new level.</summary>
    Researched,

    /// <summary>An officer has a new level or rank.</summary>
    Trained,

    /// <summary>A crate is opened.</summary>
    Opened,

    /// <summary>A mission is done, and paid.</summary>
    Fulfilled,

    /// <summary>An away team is back.</summary>
    Returned,

    /// <summary>A job of somebody in the alliance takes less time.</summary>
    Helped,

    /// <summary>The alliance has got points in the fight for a territory.</summary>
    Contested,

    /// <summary>The alliance has got something, point by point.</summary>
    Given,

    /// <summary>A prize or a purchase has brought a certain resource, unit by unit.</summary>
    Earned,
}
