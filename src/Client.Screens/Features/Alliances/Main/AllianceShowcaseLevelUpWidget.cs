namespace Vantro.Orvex.Alliances;

/// <summary>The level of the player's alliance and how far the next one is. A click leads to where one gives something for it.</summary>
public class AllianceShowcaseLevelUpWidget : Widget<AllianceShowcaseLevelUpContext>, IDataContextProvider
{
    [Stored] SimpleProgressBarWidget _progressBar;
    [Stored] Button _button;
    [Stored] TextLocalizer _level;

    protected override void OnDidBindContext()
    {
        OnClick(_button, OnClicked);
        if (m_context.Progression != null)
        {
            _progressBar.BindDataContext(this, m_context.Progression);
            _progressBar.RefreshAppearance();
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        _progressBar.ReleaseDataContext();
    }

    protected override void SetWidgetData() => _level.SetTextParameters(m_context.CurrentLevel, m_context.NextLevel);

    static void OnClicked() => SectionID.Alliance_Contribution.Enter();
}
