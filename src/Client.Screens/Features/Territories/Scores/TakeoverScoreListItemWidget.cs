using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Alliances;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>How many points an alliance has in a fight for a territory.</summary>
public class TakeoverScoreListItemWidget : Widget<TerritoryTakeoverScore>
{
    static readonly int IsPlayerAllianceAnimatorHash = NameHash.Of("IsPlayerAlliance");

    [Stored] Animator _animator = null!;
    [Stored] TextLocalizer _score = null!;
    [Stored] AllianceProfileWidget _allianceProfileWidget = null!;

    /// <summary>Chooses the row where a screen listens.</summary>
    [Stored(Optional = true)] GenericButtonWidget? _button;

    /// <summary>Stands beside the list, for the player's own alliance.</summary>
    [Stored] bool _isDocked;

    protected override void OnDidBindContext()
    {
        if (_button != null)
            _button.SubscribeToOnClick(Choose);
    }

    protected override void OnAboutToReleaseContext()
    {
        _allianceProfileWidget.Drop();
        if (_button != null)
            _button.UnsubscribeFromOnClick(Choose);
    }

    protected override void SetWidgetData()
    {
        _allianceProfileWidget.Present(m_provider, m_context.Alliance);
        _score.SetTextParameters(m_context.Score);
        _animator.SetBoolSafe(IsPlayerAllianceAnimatorHash, _isDocked || m_context.Alliance?.Id is { } id && id == AllianceManager.Instance.GetLocalAllianceProfileId());
    }

    void Choose()
    {
        if (m_context?.Alliance is { Id: not 0 } && m_provider is TerritoryCaptureEmbassyViewController embassy)
            embassy.TerritoryScoreSelected(m_context, _isDocked);
    }
}
