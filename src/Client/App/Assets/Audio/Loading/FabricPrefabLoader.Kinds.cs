public partial class FabricPrefabLoader
{
    /// <summary>
    /// Decides for a loader which group GroupOf names, which definitions Table reads and whether it
    /// follows sections. A new member without cases of its own would land in the starbase group and
    /// read the battle definitions.
    /// </summary>
    public enum AudioSubType
    {
        Battle = 0,
        StarbaseInteriorAmbience = 1,
        StarbaseExteriorAmbience = 2,
        Environment = 3,
        SectionSpecificAudio = 4,
        CommonUI = 5,
        Officer = 6
    }

    /// <summary>
    /// Starts at 1, so the default value 0 names no member; the loader's field therefore begins
    /// explicitly with Vital.
    /// </summary>
    public enum AudioImportance
    {
        Vital = 1,
        VeryImportant = 2,
        LessImportant = 3,
        NotImportant = 4
    }

    /// <summary>The part of the sound tree that takes them in.</summary>
    static string GroupOf(AudioSubType type) => type switch
    {
        AudioSubType.Battle => "FabricEventManager_BattleGroupComponent",
        AudioSubType.Environment => "FabricEventManager_EnvironmentGroupComponent",
        AudioSubType.SectionSpecificAudio => "FabricEventManager_SectionSpecificAudioGroupComponent",
        AudioSubType.CommonUI => "FabricEventManager_CommonAudioGroupComponent",
        AudioSubType.Officer => "FabricEventManager_OfficerAudioGroupComponent",
        _ => "FabricEventManager_StarbaseGroupComponent"
    };
}
