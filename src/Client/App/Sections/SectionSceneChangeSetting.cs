using System;

namespace Vantro.Client.Sections;

/// <summary>Says for each section which scene it lives in. The first row that names it counts.</summary>
public class SectionSceneChangeSetting : SettingsAsset
{
    [Stored(Optional = true)] SectionSceneSetting[] _sectionSceneSettings = [];

    /// <summary>Adds what stands beside the features.</summary>
    internal void Add(SectionScene scene) => _sectionSceneSettings = [.. _sectionSceneSettings, .. scene.Settings];

    public SectionSceneSetting? GetSectionScene(SectionID sectionID, ref string? actualSectionSceneName)
    {
        var setting = Array.Find(_sectionSceneSettings, row => row.SectionIds.Contains(sectionID));
        actualSectionSceneName = setting?.SceneName;
        return setting;
    }

    public bool IsSectionInScene(SectionID sectionID, string sceneName, ref string? actualSectionSceneName) =>
        GetSectionScene(sectionID, ref actualSectionSceneName) != null && actualSectionSceneName == sceneName;

    public bool IsSectionInScene(SectionID sectionID, OrvexSceneType scene) =>
        Array.Find(_sectionSceneSettings, row => row.Scene == scene)?.SectionIds.Contains(sectionID) == true;

    public bool IsSectionInCurrentScene(SectionID sectionID)
    {
        string? sceneName = null;
        return IsSectionInCurrentScene(sectionID, ref sceneName);
    }

    public bool IsSectionInCurrentScene(SectionID sectionID, ref string? actualSectionSceneName) =>
        IsSectionInScene(sectionID, Hub.SceneTransition.Manager.ActiveSceneName, ref actualSectionSceneName);

    /// <summary>A section without a scene of its own is at home in each.</summary>
    public bool DoesSectionNeedSceneChange(SectionID sectionID, ref string? actualSectionSceneName) =>
        !IsSectionInCurrentScene(sectionID, ref actualSectionSceneName) && !string.IsNullOrEmpty(actualSectionSceneName);

    public QualityManagerSetting GetSideBySideQualitySetting(string sceneName) =>
        string.IsNullOrEmpty(sceneName)
            ? QualityManagerSetting.Auto
            : Array.Find(_sectionSceneSettings, row => row.SceneName == sceneName)?.SideBySideQualitySetting ?? QualityManagerSetting.Auto;
}
