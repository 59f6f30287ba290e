using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>Keeps a group of labels at one size: when a text is too wide for its place, all become as small as that one must be.</summary>
public class DynamicTextSizeController : Behaviour
{
    readonly Dictionary<TextLocalizer, float> _referenceFontSizes = new();

    [Stored(Optional = true)] List<TextLocalizer> _localizers = [];

    bool _updateText;

    public void AddObject(TextLocalizer localizer)
    {
        if (localizer.Target == null || !_referenceFontSizes.TryAdd(localizer, localizer.Target.Size))
            return;

        localizer.TextParamsBoundEvent += OnTextUpdated;
        _updateText = true;
    }

    /// <summary>The label gets its own size back.</summary>
    public void RemoveObject(TextLocalizer localizer)
    {
        if (!_referenceFontSizes.Remove(localizer, out var size))
            return;

        localizer.TextParamsBoundEvent -= OnTextUpdated;
        if (localizer.Target != null)
            localizer.Target.Size = size;
        _updateText = true;
    }

    protected override void OnCreated() => _localizers.ForEach(AddObject);

    protected override void OnDestroyed()
    {
        foreach (var localizer in _referenceFontSizes.Keys.ToArray())
            RemoveObject(localizer);
    }

    protected override void OnLateUpdate()
    {
        if (!_updateText)
            return;

        _updateText = false;
        var share = 1f;
        foreach (var (localizer, size) in _referenceFontSizes)
        {
            var label = localizer.Target;
            if (label == null)
                continue;

            label.Size = size;
            if (label.IsActiveAndEnabled && label.PreferredSize().X is var wanted && wanted > label.UiTransform!.Size.X)
                share = System.Math.Min(share, label.UiTransform!.Size.X / wanted);
        }

        if (share < 1)
            foreach (var (localizer, size) in _referenceFontSizes)
                if (localizer.Target != null)
                    localizer.Target.Size = size * share;
    }

    void OnTextUpdated() => _updateText = true;
}
