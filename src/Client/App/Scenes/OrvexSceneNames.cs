/*
 * Holds the scene names as constants and translates an OrvexSceneType into one of them. Each
 * member of the enum has its case in SceneNameFromEnum, so a new member needs both a constant and
 * a case. Replay has no member and can only be reached through its constant.
 */
namespace Vantro.Orvex.Core;

/// <summary>The names under which the content holds the scenes.</summary>
public static class OrvexSceneNames
{
    /// <summary>
    /// The text often differs from the constant's name, so code should use the constant and not
    /// spell out the name.
    /// </summary>
    public const string Login = "login_sequence";
    public const string Starbase = "Starbase";
    public const string Master = "MasterScene";
    public const string Combat = "CombatScene";

    /// <summary>A stored battle, from close by.</summary>
    public const string Replay = "Replay";
    public const string OnScreen = "OnScreen";
    public const string ShipKitOut = "ShipKitOut";
    public const string OfficerScene = "OfficerScene";
    public const string ShipConstructionScene = "ShipConstruction";
    public const string Loadout = "Loadout";
    public const string CinematicIntro = "FTUE_Cinematic";
    public const string CinematicOutro = "CinematicOutro";
    public const string SentinelManagement = "SentinelManagement";
    public const string ShopV2 = "ShopV2";
    public const string Leaderboards = "Leaderboards";
    public const string Tournaments = "Tournaments";
    public const string DebugEmpty = "DebugEmpty";
    public const string Alliances = "Alliances";

    /// <summary>
    /// ToString on the enum is no substitute: ShipConstructionScene would give its own name, while
    /// the scene is called "ShipConstruction", and CinematicIntro stands for "FTUE_Cinematic".
    /// </summary>
    public static string SceneNameFromEnum(OrvexSceneType type)
    {
        switch (type)
        {
            case OrvexSceneType.Login: return Login;
            case OrvexSceneType.Starbase: return Starbase;
            case OrvexSceneType.Master: return Master;
            case OrvexSceneType.Combat: return Combat;
            case OrvexSceneType.OnScreen: return OnScreen;
            case OrvexSceneType.ShipKitOut: return ShipKitOut;
            case OrvexSceneType.OfficerScene: return OfficerScene;
            case OrvexSceneType.ShipConstructionScene: return ShipConstructionScene;
            case OrvexSceneType.Loadout: return Loadout;
            case OrvexSceneType.CinematicIntro: return CinematicIntro;
            case OrvexSceneType.CinematicOutro: return CinematicOutro;
            case OrvexSceneType.SentinelManagement: return SentinelManagement;
            case OrvexSceneType.ShopV2: return ShopV2;
            case OrvexSceneType.Leaderboards: return Leaderboards;
            case OrvexSceneType.Tournaments: return Tournaments;
            case OrvexSceneType.DebugEmpty: return DebugEmpty;
            case OrvexSceneType.Alliances: return Alliances;
            // Reached by numbers without a member, such as 3 or a field left at 0. It logs and
            // returns instead of throwing, so the caller gets no exception to notice.
            default:
                Debug.LogError("Invalid Scene Type");
                return "";
        }
    }
}
