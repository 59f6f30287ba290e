using System;

namespace Vantro.Client.Sections;

/// <summary>The sections that live in one scene.</summary>
[Serializable]
public class SectionSceneSetting
{
    [Stored] public OrvexSceneType Scene;
    [Stored] public SectionID[] SectionIds = [];

    /// <summary>The scene stays loaded beside the next one from this quality on.</summary>
    [Stored] public QualityManagerSetting SideBySideQualitySetting;
    [Stored(Optional = true)] string? _sceneName;

    public string SceneName => string.IsNullOrEmpty(_sceneName) ? _sceneName = OrvexSceneNames.SceneNameFromEnum(Scene) : _sceneName;
}
