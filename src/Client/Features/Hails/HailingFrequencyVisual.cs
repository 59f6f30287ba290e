using System;

namespace Vantro.Orvex.HailingFrequencies;

/// <summary>The look of a greeting, below an object of the user interface. It is loaded when somebody wants to see it.</summary>
/// <param name="owner">For whom it is loaded.</param>
sealed class HailingFrequencyVisual(Behaviour owner, Transform place)
{
    AssetBundleResource? _wanted;
    SceneObject? _shown;

    /// <param name="onDone">Hears whether it is there now, perhaps at once. Whoever cleared it meanwhile hears nothing.</param>
    public void Show(Cosmetic hail, Action<bool> onDone)
    {
        Clear();
        _wanted = AssetDefinition.Find<HailingFrequencyAssetDefinition>(hail.IdRefs.ArtId)?.Resource;
        if (_wanted is not { } wanted)
        {
            onDone(false);
            return;
        }

        wanted.GetLoadedResource<SceneObject>(owner, template =>
        {
            if (!ReferenceEquals(wanted, _wanted) || _shown != null)
                return;
            _shown = template == null ? null : EngineObject.Instantiate(template, place, false);
            onDone(_shown != null);
        }, error =>
        {
            Debug.LogErrorFormat("[{0}] Error loading asset. Error: {1}", owner.GetType().Name, error);
            if (ReferenceEquals(wanted, _wanted))
                onDone(false);
        }, owner.SceneObject);
    }

    public void Clear()
    {
        _wanted = null;
        if (_shown != null)
            EngineObject.Destroy(_shown);
        _shown = null;
    }
}
