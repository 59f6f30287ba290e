namespace Orvex.LocalServer.Events;

/// <summary>What events count. The table has them in small letters.</summary>
internal enum Deed
{
    /// <summary>A hostile or a faction's ship has been beaten, worth as much as its level.</summary>
    Beaten,

    /// <summary>Freight has been mined, unit by unit.</summary>
    Mined,
}
