using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>
/// How an armada has ended, above the fleets: it stays until the player has opened the report or closed it, or for a while. Where the news at the upper edge tell of it, too, it comes
/// after them, and only to those who haven't followed them to the report.
/// </summary>
public class ArmadaOutcomeWidget : Behaviour
{
    /// <summary>Seconds in which it is read. Nobody begins to talk meanwhile.</summary>
    const float ReadingTime = 4;

    [Stored] SceneObject _banner;
    [Stored] TextLocalizer _words;

    /// <summary>Names the crate that the player has won.</summary>
    [Stored] TextLocalizer _prize;
    [Stored] Graphic[] _coloured = [];
    [Stored] Color _won;
    [Stored] Color _lost;
    [Stored] GenericButtonWidget _reportButton;
    [Stored] GenericButtonWidget _closeButton;

    /// <summary>The banner that has the same place, and the panel of the chosen fleet: it stands over what is open.</summary>
    [Stored] RectTransform _otherBanner;
    [Stored] RectTransform _panel;

    /// <summary>What may stand on the panel's upper edge.</summary>
    [Stored] RectTransform[] _overPanel = [];
    [Stored] float _gap = 12;

    /// <summary>Seconds for which the outcome stays on show.</summary>
    [Stored] float _stay = 45;

    IBattleResultHeader? _header;
    double _until;
    bool _wasNew;

    enum Outcome
    {
        Won, Lost, HeldOut, Fallen
    }

    protected override void OnCreated()
    {
        BattleResultEvents.ArmadaEndedEvent += Show;
        _reportButton.SubscribeToOnClick(OpenReport);
        _closeButton.SubscribeToOnClick(Close);
    }

    protected override void OnLateUpdate()
    {
        if (_header == null || !_banner.ActiveSelf && ToastManager.Instance.Context.Tells(_header))
            return;
        if (!_banner.ActiveSelf)
        {
            _until = Clock.RealTime + _stay;
            _banner.SetActive(true);
            MissionManager.Instance.LetReadResult(ReadingTime);
        }

        if (Clock.RealTime > _until || _wasNew && !_header.IsNew)
        {
            Close();
            return;
        }

        // It may come to the hold after the news.
        if (!_prize.SceneObject.ActiveSelf && _header.HasReward && InventoryManager.Instance.GetChestItemByID(_header.UserChestId)?.IdRefs is { } crate)
        {
            _prize.SetIdentifierParams(crate.LocaStringId);
            _prize.SceneObject.SetActive(true);
        }

        var (place, floor) = ((RectTransform)Transform, (RectTransform)_otherBanner.Parent!);
        var height = floor.AnchoredPosition.Y + (_otherBanner.SceneObject.ActiveSelf ? floor.Size.Y + _gap : 0);
        if (IsSeen(_panel))
            height = float.Max(height, _panel.AnchoredPosition.Y + _panel.Size.Y + _overPanel.Where(IsSeen).Select(static sign => sign.AnchoredPosition.Y).Append(0).Max() + _gap);
        if (place.AnchoredPosition.Y != height)
            place.AnchoredPosition = place.AnchoredPosition with { Y = height };
    }

    static bool IsSeen(RectTransform part) => part.SceneObject.ActiveInHierarchy && part.GetComponent<CanvasGroup>() is null or { Alpha: > 0 };

    void Show(IBattleResultHeader header)
    {
        (_header, _wasNew) = (header, header.IsNew);
        var isAttack = header.IsPlayerInitiator;
        _words.SetIdentifierParams((int)(isAttack ? header.IsPlayerWinner ? Outcome.Won : Outcome.Lost : header.IsPlayerWinner ? Outcome.HeldOut : Outcome.Fallen));
        _words.SetTextParameters(NameOfEnemy(header));
        foreach (var graphic in _coloured)
            graphic.Color = header.IsPlayerWinner ? _won : _lost;
        _prize.SceneObject.SetActive(false);
        _banner.SetActive(false);
    }

    static string NameOfEnemy(IBattleResultHeader header) => header.BattleType == BattleType.ARMADA_ASB && header.IsPlayerInitiator
        ? header.EnemyAllianceProfile?.Name ?? "" : ArmadaManager.NameOf(header.EnemyUserProfile);

    void OpenReport()
    {
        var header = _header;
        Close();
        BattleResultsManager.Instance.ShowBattleReport(header);
    }

    void Close()
    {
        _header = null;
        _banner.SetActive(false);
    }
}
