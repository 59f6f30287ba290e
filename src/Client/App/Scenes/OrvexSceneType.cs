/*
 * Numbers the scenes that OrvexSceneNames can name. No member has the value 0, so a field that was
 * never set matches none of them.
 */
namespace Vantro.Orvex.Core;

/// <summary>The engine scenes that sections live in.</summary>
public enum OrvexSceneType
{
    Login = 2,
    Starbase = 4,
    Master = 5,
    Combat = 6,
    OnScreen = 7,
    ShipKitOut = 8,
    OfficerScene = 9,
    ShipConstructionScene = 10,
    Loadout = 11,
    CinematicIntro = 12,
    CinematicOutro = 13,
    SentinelManagement = 14,
    ShopV2 = 15,
    Leaderboards = 16,
    Tournaments = 17,
    DebugEmpty = 18,
    Alliances = 19
}
