namespace Vantro.Orvex.Notifications;

/// <summary>What a badge counts. Screens store the numbers.</summary>
public enum PipType
{
    BattlePass = 1, Chests = 2, LoyaltyChests = 3, Officers = 4, Resources = 5, Consumables = 6, Territory = 7, Missions = 8,
    Alliances = 9, AwayTeams = 10, AwayTeamsBundles = 11, PlayerAvatars = 12, AvatarFrames = 13, HailingFrequencies = 14,
    Artifacts = 15, Jobs = 16, ArtifactHallItems = 17, Challenges = 18, RecruitableOfficers = 32, Tournaments = 64, Chat = 128,
    Ships = 256, FactionsAmaryn = 257, FactionsVarkesh = 258, FactionsSolvane = 259, FactionsVorsk = 260, FactionsRogue = 261,
    FactionsTavrani = 262, FactionsExQuenmar = 263, FactionsOmbrel = 264, RefitsShipHull = 300, RefitsShipProjectiles = 301,
    RefitsShipCloaking = 302, RefitsShipAbilities = 303, AlliancesChests = 512, AlliancesJobs = 1024, InboxBattleReports = 2048,
    ChatGlobal = 4096, ChatAlliance = 8192, ChatPrivateList = 16384, Inventory = 32768, ShopPromotion = 65536,
    InboxBattleReportsPvPOnly = 131072, Dailies = 262144, AlliancesInvites = 524288, EventStoreBundlesAvailable = 1048576,
    EventStoreBundlesCanAfford = 2097152, InGameNews = 4194304, TournamentShowcase = 8388608,
    CanAffordRefineryMaterials = 16777216, CanAffordRefineryLumerac = 33554432, CanAffordRefineryResources = 67108864,
    CanAffordRefineryEvent = 134217728, AllianceAttackingArmadas = 268435456, AllianceDefendingArmadas = 536870912,
    CanAffordRefineryForbiddenTech = 1073741822, CanAffordRefineryArtifacts = 1073741823, CanAffordRefineryShipParts = 1073741824,
    CanAffordRefineryTerritory = 1073741825, CanAffordRefineryAmalgam = 1073741826, CanAffordRefineryDunmara = 1073741827,
    SarnithArchive = 1073741828, SarnithOutlaws = 1073741829, SarnithAshenra = 1073741830, SarnithDunmara = 1073741831,
    SarnithBelvoran = 1073741832, SarnithQuenmar = 1073741833, CanAffordRefineryYVQ = 1073741834, FieldTrainings = 1073741835,
    FieldTrainingCategories = 1073741836, FieldTrainingAll = 1073741837, CanAffordRefineryCorlith = 1073741838,
    CanAffordRefineryPelvarin = 1073741839, ForbiddenTech = 1073741840, CanAffordRefinerySigma = 1073741841,
    FactionsAmarynFree = 2000000000, FactionsVarkeshFree = 2000000001, FactionsSolvaneFree = 2000000002,
    FactionsVorskFree = 2000000003, FactionsRogueFree = 2000000004, FactionsTavraniFree = 2000000005,
    FactionsExQuenmarFree = 2000000006, InboxHazardReports = 2000000007, FactionsOmbrelFree = 2000000008,
    AwayTeamsBack = 2000000100, EventPrizes = 2000000101, SeasonPrizes = 2000000102,
    DailyOffers = 2000000103, Lumerac = 2000000104, ShopGifts = 2000000105,
    RoomsReady = 2000000106, BoostGifts = 2000000107, LadderNews = 2000000108, SideworkDone = 2000000109
}
