namespace Vantro.Orvex.Alliances;

/// <summary>A player who could be invited, chosen by a tap.</summary>
public class AllianceSendInviteListWidget : Widget<AllianceSendInviteListWidgetContext>, IDataContextProvider
{
    static readonly int Selected = NameHash.Of("Selected");

    [Stored] TextLocalizer _nameText = null!;
    [Stored] TextLocalizer _levelText = null!;
    [Stored] TextLocalizer _militaryMightText = null!;
    [Stored] FrameAndAvatarWidget _frameAndAvatarWidget = null!;
    [Stored] Button _button = null!;
    [Stored] Animator _animator = null!;

    protected override void OnCreated() => _button.Clicked.Add(OnClick);

    protected override void SetWidgetData()
    {
        var player = m_context.Profile;
        _nameText.SetTextParameters(player.Name ?? "");
        _levelText.SetTextParameters(player.Level);
        _militaryMightText.SetTextParameters(player.MilitaryMight);
        _frameAndAvatarWidget.BindDataContext(this, new FrameAndAvatarContext(true, player.FrameItem, player.AvatarItem, CosmeticType.Unknown));
        _frameAndAvatarWidget.RefreshAppearance();
        _animator.SetBoolSafe(Selected, m_context.IsSelected);
    }

    void OnClick()
    {
        if (m_provider is AllianceSendInviteViewController screen)
            screen.UpdateSelectedItem(m_context);
    }
}
