namespace Vantro.Orvex.HeadsUpDisplay;

/// <summary>Says which place for jobs is still locked.</summary>
public class LockedJobWidget : Widget<LockedJobContext>
{
    [Stored] Animator _animator;
    [Stored] TextLocalizer _jobLockedLabel;
    [Stored(Optional = true)] TextLocalizer? _jobName;
    [Stored] JobLocaleSettings _jobLocaleSettings;

    JobAnimatorInfo _jobAnimatorInfo;
    LocaleTextContext? _name;
    LocaleTextContext? _locked;

    protected override void OnEnabled()
    {
        _jobAnimatorInfo = new JobAnimatorInfo(_animator);
        base.OnEnabled();
    }

    protected override void SetWidgetData()
    {
        _jobAnimatorInfo.IsLocked = m_context.IsLocked;
        _jobAnimatorInfo.Type = m_context.JobType;
        if (!m_context.IsLocked)
            return;

        _jobLocaleSettings.GetJobTypeName(m_context.JobType, ref _name);
        if (_jobName != null)
            _jobName.SetContext(_name);
        _jobLocaleSettings.GetJobTypeLocked(m_context.JobType, ref _locked);
        _locked!.TextParameters = [SlotManager.Instance.GetWorkerSlotOfJobTypeCount(m_context.JobType, m_context.EntityType) + 1];
        _jobLockedLabel.SceneObject.SetActive(true);
        _jobLockedLabel.SetContext(_locked);
    }

    protected override void ClearWidgetData()
    {
        _jobAnimatorInfo.IsLocked = false;
    }
}
