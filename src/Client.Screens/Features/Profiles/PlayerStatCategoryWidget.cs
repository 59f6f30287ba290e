namespace Vantro.Orvex.PlayerProfile;

/// <summary>Heads a group of the list of what a player has done.</summary>
public class PlayerStatCategoryWidget : Widget<IdRefs>
{
    [Stored] PlayerProfileLocaleSettings _localeSettings;
    [Stored] TextLocalizer _categoryNameField;

    protected override void SetWidgetData() => _categoryNameField.SetContext(new LocaleTextContext(_localeSettings.StatGroupTitle) { IdentifierParameters = [m_context.LocaStringId] });
}
