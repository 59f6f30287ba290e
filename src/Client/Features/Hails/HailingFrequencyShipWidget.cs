using System;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HailingFrequencies;

/// <summary>A greeting over the ship that sent it. It goes by itself.</summary>
public class HailingFrequencyShipWidget : Widget<Cosmetic>
{
    [Stored] VisibilityController _visibilityController = null!;
    [Stored] ImageSelector _icon = null!;
    [Stored] TextLocalizer _words = null!;

    float _currentShowTime;

    public event Action? OnAnimationEnded;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _icon.SetIdentifierParams(Context.IdRefs.ArtId);
        _words.SetIdentifierParams(Context.IdRefs.LocaId);
        _currentShowTime = HailingFrequenciesManager.Instance.HailingFrequencyShowTimeInSeconds;
        _visibilityController.DidHideEvent += OnHidden;
        _visibilityController.Show();
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        _visibilityController.DidHideEvent -= OnHidden;
        OnAnimationEnded = null;
    }

    protected override void OnUpdate()
    {
        if (_currentShowTime <= 0)
            return;
        _currentShowTime -= Clock.UnscaledDelta;
        if (_currentShowTime <= 0)
            _visibilityController.Hide();
    }

    void OnHidden(IVisibilityHandler handler, object context) => OnAnimationEnded?.Invoke();
}
