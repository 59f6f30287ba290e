namespace Vantro.Orvex.Alliances;

/// <summary>A player who could be invited, chosen by a tap.</summary>
public class AllianceSendInviteListWidget : Widget<AllianceSendInviteListWidgetContext>, IDataContextProvider
{
    static readonly int Selected = NameHash.Of("Selected");

    [Stored] TextLocalizer _nameText;
    [Stored] TextLocalizer _levelText;
    [Stored] TextLocalizer _militaryMightText;
    [Stored] FrameAndAvatarWidget _frameAndAvatarWidget;
    [Stored] Button _button;
    [Stored] Animator _animator;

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
