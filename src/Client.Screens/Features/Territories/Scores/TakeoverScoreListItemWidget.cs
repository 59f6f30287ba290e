namespace Vantro.Orvex.TerritoryCapture;

/// <summary>How many points an alliance has in a fight for a territory.</summary>
public class TakeoverScoreListItemWidget : Widget<TerritoryTakeoverScore>
{
    static readonly int IsPlayerAllianceAnimatorHash = NameHash.Of("IsPlayerAlliance");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _score;
    [Stored] AllianceProfileWidget _allianceProfileWidget;

    /// <summary>Chooses the row where a screen listens.</summary>
    [Stored(Optional = true)] GenericButtonWidget? _button;

    /// <summary>Stands beside the list, for the player's own alliance.</summary>
    [Stored] bool _isDocked;

    protected override void OnDidBindContext()
    {
        OnClick(_button, Choose);
    }

    protected override void OnAboutToReleaseContext()
    {
        _allianceProfileWidget.Drop();
    }

    protected override void SetWidgetData()
    {
        _allianceProfileWidget.Present(m_provider, m_context.Alliance);
        _score.SetTextParameters(m_context.Score);
        _animator.SetBoolSafe(IsPlayerAllianceAnimatorHash, _isDocked || m_context.Alliance?.Id is { } id && id == LocalPlayer.AllianceId);
    }

    void Choose()
    {
        if (m_context?.Alliance is { Id: not 0 } && m_provider is TerritoryCaptureEmbassyViewController embassy)
            embassy.TerritoryScoreSelected(m_context, _isDocked);
    }
}
