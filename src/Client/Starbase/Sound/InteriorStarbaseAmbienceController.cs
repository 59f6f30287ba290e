using System.Collections.Generic;
using static FabricPrefabLoader;

namespace Vantro.Orvex.Starbase;

/// <summary>The sounds of the station's halls. Which of them are loaded, the quality of the device says.</summary>
public class InteriorStarbaseAmbienceController : Behaviour, IAmbienceController
{
    [Stored] string _ambienceLocatorManagerTag = "AmbienceLocatorManager";

    /// <summary>The hall, once it is there, is below it.</summary>
    [Stored] Transform _ambienceLocatorManagerHolder;

    readonly Dictionary<AudioImportance, List<FabricPrefabLoader>> _loaders = new();

    /// <summary>Loaders that were asked to load, the most important first.</summary>
    readonly List<FabricPrefabLoader> _used = new();
    LocatorManager? _ambienceLocatorManager;
    bool _loadingStarted;
    bool _shouldPlay;

    static SectionManager Sections => Hub.SectionManager;

    public void Setup()
    {
        Sections.OnLeaveSection += OnLeaveSection;
        if (_ambienceLocatorManager != null)
            return;

        _ambienceLocatorManager = _ambienceLocatorManagerHolder.SceneObject.GetComponentsInChildren<LocatorManager>(true).Find(places => places.SceneObject.Tag == _ambienceLocatorManagerTag);
        if (_ambienceLocatorManager == null)
        {
            Debug.LogError("InteriorStarbaseAmbienceController::Setup could not find LocatorManager for ambiences");
            return;
        }

        FindAllFabricPrefabLoaders(_ambienceLocatorManager);
    }

    public void LoadAndPlayAmbiencesBasedOnQuality(bool play)
    {
        // Each time that they are told to play, one more voice of each would join in.
        if (MusicController.Instance.Mute || _loadingStarted && _shouldPlay == play)
            return;

        _shouldPlay = play;
        if (play && _ambienceLocatorManager == null)
            Setup();
        if (!play || _loadingStarted || _ambienceLocatorManager == null)
        {
            PlayOrStopAll(play);
            return;
        }

        _loadingStarted = true;
        var quality = QualityManager.Instance.QualitySetting;
        Load(AudioImportance.Vital);
        if (quality is QualityManagerSetting.MD or QualityManagerSetting.HD)
            Load(AudioImportance.VeryImportant);
        if (quality != QualityManagerSetting.HD)
            return;

        Load(AudioImportance.LessImportant);
        Load(AudioImportance.NotImportant);
    }

    public void PlayOrStopAll(bool play)
    {
        _shouldPlay = play;
        _used.ForEach(PlayOrStop);
    }

    public void UnloadAll()
    {
        PlayOrStopAll(false);
        foreach (var loader in _used)
            if (loader != null)
                loader.UnloadEachFabricAsset(null);

        // The next hall brings its own.
        _used.Clear();
        _loaders.Clear();
        (_ambienceLocatorManager, _loadingStarted) = (null, false);
    }

    void FindAllFabricPrefabLoaders(LocatorManager places)
    {
        _loaders.Clear();
        foreach (var place in places.GetLocators())
        {
            foreach (var loader in place.SceneObject.GetComponentsInChildren<FabricPrefabLoader>(true))
            {
                if (!_loaders.TryGetValue(loader.LoaderAudioImportance, out var alike))
                    _loaders.Add(loader.LoaderAudioImportance, alike = new());
                alike.Add(loader);
            }
        }
    }

    void Load(AudioImportance importance)
    {
        if (!_loaders.TryGetValue(importance, out var loaders))
            return;

        _used.AddRange(loaders);
        loaders.ForEach(loader => loader.LoadAll(PlayOrStop));
    }

    void PlayOrStop(FabricPrefabLoader loaded)
    {
        if (loaded == null || loaded.GetComponent<AudioEventTrigger>() is not { } trigger)
            return;

        trigger.Action = _shouldPlay ? AudioAction.PlaySound : AudioAction.StopSound;
        trigger.Post();
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._02_Deactivate && !SectionSceneChangeController.IsSectionInScene(status.NextSection, OrvexSceneType.Starbase))
            PlayOrStopAll(false);
        return CheckFeedback.Ignore;
    }
}
