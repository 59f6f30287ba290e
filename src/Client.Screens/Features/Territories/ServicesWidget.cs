using Flags = Vantro.OrvexServer.Models.TerritoryCaptureServiceData.ServicesDirtyFlags;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>A service in the list of a territory. A click tells more, and lets the owner buy it.</summary>
public class ServicesWidget : Widget<ServicesContext>
{
    static readonly int StateHash = NameHash.Of("State");
    static readonly int RarityHash = NameHash.Of("rarity");
    static readonly int ActivatedHash = NameHash.Of("transitionToActive");

    [Stored] ImageSelector _serviceIcon;
    [Stored] TextLocalizer _label;

    /// <summary>What it does, and how much of that.</summary>
    [Stored(Optional = true)] TextLocalizer? _worth;
    [Stored] TextLocalizer _stateLabel;
    [Stored] Button _serviceButton;
    [Stored] Animator _animator;

    public bool Interactable
    {
        get => _serviceButton.Interactable;
        set => _serviceButton.Interactable = value;
    }

    protected override int ReactiveFlags => Flags.SERVICE_STATUS | Flags.SERVICE_RARITY;

    protected override void OnCreated() => _serviceButton.Clicked.Add(Open);

    protected override void SetWidgetData()
    {
        var service = m_context.TerritoryCaptureServiceData;
        _label.SetIdentifierParams(service.IdRefs?.LocaId ?? 0);
        _serviceIcon.SetIdentifierParams(service.IdRefs?.ArtId ?? 0);
        _stateLabel.SetIdentifierParams((int)service.TerritoryServiceStatus);
        if (_worth != null)
        {
            _worth.SetIdentifierParams(service.IdRefs?.LocaId ?? 0);
            _worth.SetTextParameters(service.BuffData?.GetValueAtRank(1) ?? 0);
        }

        _animator.SetIntegerSafe(StateHash, (int)service.TerritoryServiceStatus);
        _animator.SetIntegerSafe(RarityHash, (int)service.Rarity);
        if (service is not { SetActivationTrigger: true, TerritoryServiceStatus: TerritoryServiceStatus.Active })
            return;

        _animator.SetTrigger(ActivatedHash);
        ResetActivationAnimation();
    }

    /// <summary>Notes that the switch was shown.</summary>
    public void ResetActivationAnimation() => m_context.TerritoryCaptureServiceData.SetActivationTrigger = false;

    void Open()
    {
        if (m_context != null)
            Popups.ShowServiceActivationPopUp(m_context);
    }
}
