namespace Vantro.Orvex.PlayerProfile;

/// <summary>Heads a group of the list of what a player has done.</summary>
public class PlayerStatCategoryWidget : Widget<IdRefs>
{
    [Stored] PlayerProfileLocaleSettings _localeSettings = null!;
    [Stored] TextLocalizer _categoryNameField = null!;

    protected override void SetWidgetData() => _categoryNameField.SetContext(new LocaleTextContext(_localeSettings.StatGroupTitle) { IdentifierParameters = [m_context.LocaStringId] });
}
