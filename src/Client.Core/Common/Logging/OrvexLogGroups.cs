using System;

/// <summary>What a log message is about. A logger can be told to write some groups only.</summary>
[Flags]
public enum OrvexLogGroups
{
    Default = 1 << 0,
    FleetManagement = 1 << 1,
    Starbase = 1 << 2,
    Navigation = 1 << 3,
    SectionManager = 1 << 4,
    Tutorial = 1 << 5,
    Gacha = 1 << 6,
    Missions = 1 << 7,
    Leaderboard = 1 << 8,
    Chat = 1 << 9,
    Features = 1 << 10,
    Audio = 1 << 11,
    Cinematic = 1 << 12,
    Shop = 1 << 13,
    Services = 1 << 14,
    Locale = 1 << 15,
    Toasts = 1 << 16,
    Factions = 1 << 17,
    Inventory = 1 << 18,
    AssetBundles = 1 << 19,
    Ships = 1 << 20,
    Stats = 1 << 21,
    Officers = 1 << 22,
    UI = 1 << 23,
    Sorting = 1 << 24,
    Combat = 1 << 25,
    Research = 1 << 26,
    Armadas = 1 << 27,
    ScreenManager = 1 << 28,
    RuntimeSystem = 1 << 29,
    Events = 1 << 30,
}
