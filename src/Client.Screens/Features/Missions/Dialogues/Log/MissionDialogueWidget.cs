/// <summary>All that was said in a mission so far, with what the player gave and decided. New words appear while it is open.</summary>
public partial class MissionDialogueWidget : Widget<IMission>, IDataContextProvider
{
    static readonly int HasDialogue = NameHash.Of("HasDialogue");

    [Stored] DynamicListContainer _listContainer;
    [Stored] GenericButtonWidget _closeButton;
    [Stored] TextLocalizer _titleTextLocalizer;
    [Stored] Animator _animator;
    [Stored] MissionsLocaleSettings _missionLocaleSettings;
    [Stored] OfficersLocaleSettings _officerLocaleSettings;

    readonly LocaleTextContext _titleTextContext = new();

    /// <summary>The player wants to see the mission itself again.</summary>
    public HubEvent ToggleDialogueEvent;

    /// <summary>What somebody else than the player said last.</summary>
    public MissionDialogueContext? LastWords => GetMissionDialogue(m_context).FindLast(static entry => !entry.IsPlayer);

    public void TriggerToggleDialogueEvent() => ToggleDialogueEvent.Raise();

    protected override void OnDidBindContext()
    {
        OnClick(_closeButton, TriggerToggleDialogueEvent);
        Hear(ref MissionEvents.ObjectiveCompletedEvent, OnObjectiveCompleted);
    }

    protected override void OnAboutToReleaseContext() => ClearList();

    protected override void SetWidgetData()
    {
        UpdateLog();
        LocaleTextContext? title = null;
        if (!_missionLocaleSettings.TryGetLocale(m_context.Type, ref title))
            return;

        _titleTextContext.ValueCopy(title);
        _titleTextContext.ApplyIdentifierParameters([m_context.Metadata?.MissionIdRefs?.LocaStringId ?? ""]);
        _titleTextLocalizer.ForceLocalizeParams = true;
        _titleTextLocalizer.SetTextParameters(_titleTextContext);
    }

    protected override void ClearWidgetData()
    {
        ClearList();
        _titleTextContext.ClearParams();
        _titleTextLocalizer.ClearTextParameters();
    }

    void UpdateLog()
    {
        var entries = GetMissionDialogue(m_context);
        _listContainer.AllContentAdded += OnAllContentAdded;
        _listContainer.ClearAndGenerateContents(this, entries);

        _animator.SetBoolSafe(HasDialogue, entries.Count > 0);
    }

    void ClearList()
    {
        _listContainer.AllContentAdded -= OnAllContentAdded;
        _listContainer.ClearContents();
    }

    void OnObjectiveCompleted(IMission mission, IMissionObjective objective)
    {
        if (mission.Id == m_context.Id)
            UpdateLog();
    }

    /// <summary>An entry knows its height only once it has its words.</summary>
    void OnAllContentAdded()
    {
        _listContainer.AllContentAdded -= OnAllContentAdded;
        foreach (var item in _listContainer.Instances)
            item.SceneObject.GetComponent<MissionDialogueListItemWidget>()!.RefreshAppearance();
    }
}
