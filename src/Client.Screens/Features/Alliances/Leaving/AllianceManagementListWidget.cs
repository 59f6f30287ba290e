using System;

namespace Vantro.Orvex.Alliances;

public enum ManagementOption
{
    SendInvites, Leave, ViewPublicProfile, TransferLeadership
}

/// <summary>An entry of the menu.</summary>
[Serializable]
public class AllianceManagementListWidgetContext
{
    [Stored] public ManagementOption Option;
    [Stored] public LocaleTextContext TextContext = new();

    /// <summary>What comes of it.</summary>
    [Stored] public LocaleTextContext AboutContext = new();
    [Stored] public Sprite Icon = null!;
    public Action? OnClick;
}

public class AllianceManagementListWidget : Widget<AllianceManagementListWidgetContext>
{
    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _about;
    [Stored] Image _icon;
    [Stored] Button _button;

    protected override void OnDidBindContext() => OnClick(_button, OnClicked);

    protected override void SetWidgetData()
    {
        _name.SetContext(m_context.TextContext);
        _about.SetContext(m_context.AboutContext);
        _icon.Sprite = m_context.Icon;
    }

    void OnClicked() => m_context.OnClick?.Raise();
}
