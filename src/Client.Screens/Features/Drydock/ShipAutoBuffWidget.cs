using System;

namespace Vantro.Orvex.Ships;

/// <summary>An effect that a kind of ship alone has: what it is, a ring that empties until it ends, and a tooltip that says what it does.</summary>
public class ShipAutoBuffWidget : Widget<BuffData>
{
    [Stored] Image _timerImage;
    [Stored] TooltipTrigger _tooltip;
    [Stored] Image _iconImage;
    [Stored] Sprite _fallbackIconSprite;
    [Stored] AutoBuffIconData[] _iconsData = [];

    bool _hasExpiration;
    int _buffDurationInSeconds;
    DateTime _buffExpirationTime;

    protected override void OnDidBindContext()
    {
        UpdateIcon();
        _hasExpiration = m_context.ExpiresAt != null && BuffsManager.TryGetAutoBuffDurationInSeconds(m_context, out _buffDurationInSeconds) && _buffDurationInSeconds > 0;
        _buffExpirationTime = m_context.ExpiresAt ?? default;
        if (!_hasExpiration)
            _timerImage.FillAmount = 1;
        if (!BuffsManager.TryGetAutoBuffConsumableSpec(m_context, out var boost))
            return;

        foreach (var text in (LocaleTextContext?[])[_tooltip.Header, _tooltip.Description])
        {
            if (text != null)
                (text.IdentifierParameters, text.TextParameters) = ([boost!.IdRefs.LocaId], ConsumableManager.ValuesOf(boost));
        }
    }

    protected override void SetWidgetData()
    {
        UpdateTimer();
        base.SetWidgetData();
    }

    protected override void OnUpdate() => UpdateTimer();

    void UpdateIcon()
    {
        var own = Array.Find(_iconsData, icon => icon.Id == m_context.Id)?.Sprite;
        _iconImage.Sprite = own != null ? own : _fallbackIconSprite;
    }

    /// <summary>More of the same may have made it last longer than one does: the ring is full then.</summary>
    void UpdateTimer()
    {
        if (_hasExpiration)
            _timerImage.FillAmount = (float)Math.Clamp((_buffExpirationTime - DateTimeUtils.UtcNow).TotalSeconds / _buffDurationInSeconds, 0, 1);
    }

    public sealed class AutoBuffIconData
    {
        [Stored] public long Id;
        [Stored] public Sprite Sprite = null!;
    }
}
