namespace Vantro.Client.Tools;

/// <summary>What the memory that the game takes depends on.</summary>
public struct MemoryProfileSampleKey : ISampleKey
{
    public SectionID SectionID;
    public SectionManager.SectionEnterPhases EnterPhase;
    public QualityManagerSetting QualitySetting;
    public bool LowMemoryMode;

    /// <summary>-1 without a station.</summary>
    public int ModuleCount;
    public int Platform;
    public bool Debug;
    public bool InteriorLoaded;

    public void Populate(SectionID sectionId, SectionManager.SectionEnterPhases phase)
    {
        var station = StarbaseManager.Instance;
        (SectionID, EnterPhase) = (sectionId, phase);
        ModuleCount = station == null ? -1 : station.GetBuiltModules().Count;
        InteriorLoaded = station != null && station.InteriorModules.Count > 0;
        Platform = (int)AppInfo.Platform;
        Debug = AppInfo.IsDebugBuild;
        LowMemoryMode = QualityManager.Instance.IsLowMemoryDevice;
        QualitySetting = QualityManager.Instance.QualitySetting;
    }
}
