using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>A bar that also shows what its value would become.</summary>
public class PreviewProgressBarWidget : SimpleProgressBarWidget
{
    /// <summary>Set by who wants to offer a preview through this bar.</summary>
    public Action<IProgressData>? OnPreview;

    [Stored(Optional = true)] Image? _previewFillImage;

    /// <summary>Reaches from the start of the bar to the preview.</summary>
    [Stored] RectTransform _previewSwipeContainer;

    readonly int _previewingHash = NameHash.Of("Previewing");
    readonly int _previewValueHash = NameHash.Of("Value");

    public void ShowPreview(IProgressData original, IProgressData preview)
    {
        var share = (float)preview.NormalizedValue;
        if (_previewFillImage != null)
            _previewFillImage.FillAmount = share;
        _previewSwipeContainer.AnchorMax = new Vector2(share, 1);
        if (_animator == null)
            return;

        _animator.SetTriggerWrapper(_previewingHash);
        _animator.SetFloatWrapper(_previewValueHash, share);
    }

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        if (m_context is IPreviewableProgress previewable)
            previewable.ShowPreview += ShowPreview;
    }

    protected override void OnAboutToReleaseContext()
    {
        if (m_context is IPreviewableProgress previewable)
            previewable.ShowPreview -= ShowPreview;
        base.OnAboutToReleaseContext();
    }
}
