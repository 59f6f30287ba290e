using System;

namespace Vantro.Client.InteractionEffect;

/// <summary>Sits on what can be pressed: light spreads from where the player does.</summary>
public class InteractionEffectTrigger : Behaviour, IPointerDownHandler, IPointerUpHandler
{
    /// <summary>The press has ended without having become a drag.</summary>
    public Action<PointerEvent>? OnPointerClick;

    InteractionEffectLoadAndShow? _effectLoader;
    InteractionEffectContext? _press;

    protected override void OnEnabled()
    {
        _effectLoader = UIManager.Initialized ? UIManager.Instance.InteractionEffectLoader : null;
        if (_effectLoader == null)
            Enabled = false;
    }

    /// <summary>The effect may be that of another press by now.</summary>
    protected override void OnDisabled()
    {
        if (_press != null && _effectLoader != null && ReferenceEquals(_effectLoader.Context, _press))
            _effectLoader.Hide();
        _press = null;
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (_effectLoader == null)
            return;

        _press = new InteractionEffectContext(e.Position);
        _effectLoader.Show(_press);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (_effectLoader == null)
            return;

        _effectLoader.Hide();
        if (!e.IsDragging)
            OnPointerClick?.Invoke(e);
    }
}
