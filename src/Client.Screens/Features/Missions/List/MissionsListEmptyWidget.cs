namespace Vantro.Orvex.Missions;

/// <summary>Stands where no mission does, and tells where they come from.</summary>
public class MissionsListEmptyWidget : Widget<IMission>
{
    const string EmptyMissionSlotTitle = "mission_label_title_emptyslot";
    const string EmptyMissionSlotDescription = "mission_label_description_emptyslot";

    [Stored] Button _infoButton;

    protected override void OnCreated() => _infoButton.Clicked.Add(Explain);

    static void Explain()
    {
        GameEvents.UI_Missions_TooltipAppear.Post();
        MessageBox.Show(MessageBoxContext.Message(new LocaleTextContext(EmptyMissionSlotTitle, MissionsLocaleSettings.MissionsStaticCategory),
            new LocaleTextContext(EmptyMissionSlotDescription, MissionsLocaleSettings.MissionsStaticCategory)));
    }
}
