namespace Vantro.Orvex.Missions;

/// <summary>Opens the missions screen, also when nobody says with which list.</summary>
public class MissionUILoader : GenericLoadAndShowUI
{
    protected override void InitializeContext() => SetContext(MissionManager.Instance.GetSectionContext(false));
}
