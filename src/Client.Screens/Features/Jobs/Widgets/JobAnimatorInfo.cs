namespace Vantro.Client.UI;

/// <summary>Tells an animator all about a job. A custom id goes in front of all names.</summary>
public struct JobAnimatorInfo
{
    public const string CustomIdFormat = AnimatorBinding.CustomIdFormat;
    public const string JobLayerName = "Job";
    public const string HelpLayerName = "Help";
    public const string JobTierLayerName = "JobTier";
    public const string StateParameterName = "Job.State";
    public const string TypeParameterName = "Job.Type";
    public const string IsFreeParameterName = "Job.IsFree";
    public const string AllowHelpParameterName = "Job.AllowHelp";
    public const string HasHelpParameterName = "Job.HasHelp";
    public const string AllowSpeedupParameterName = "Job.AllowSpeedup";
    public const string IsLockedParameterName = "IsLocked";
    public const string JobTierParameterName = "Tier";

    const int Missing = -1;

    AnimatorBinding _job;
    AnimatorBinding _help;
    AnimatorBinding _jobTier;
    AnimatorParameterInfo _state;
    AnimatorParameterInfo _type;
    AnimatorParameterInfo _isFree;
    AnimatorParameterInfo _allowHelp;
    AnimatorParameterInfo _hasHelp;
    AnimatorParameterInfo _allowSpeedup;
    AnimatorParameterInfo _isLocked;
    AnimatorParameterInfo _tier;

    public JobAnimatorInfo(Animator? animator, string customId = "")
    {
        _job = new AnimatorBinding(animator, JobLayerName, customId);
        _help = new AnimatorBinding(animator, HelpLayerName, customId);
        _jobTier = new AnimatorBinding(animator, JobTierLayerName, customId);
        _state = _job.Find(StateParameterName);
        _type = _job.Find(TypeParameterName);
        _isFree = _job.Find(IsFreeParameterName);
        _allowHelp = _job.Find(AllowHelpParameterName);
        _hasHelp = _job.Find(HasHelpParameterName);
        _allowSpeedup = _job.Find(AllowSpeedupParameterName);
        _isLocked = _job.Find(IsLockedParameterName);
        _tier = _job.Find(JobTierParameterName);
    }

    public bool Enabled
    {
        readonly get => LayerWeight > 0;
        set => LayerWeight = value ? 1 : 0;
    }

    public float LayerWeight
    {
        readonly get => _job.Weight;
        set => _job.Weight = value;
    }

    public bool EnableHelp
    {
        readonly get => _help.Weight > 0;
        set => _help.Weight = value ? 1 : 0;
    }

    public readonly JobState State
    {
        get => (JobState)_job.Get(_state, Missing);
        set => _job.Animator.SetParameter(_state, (int)value);
    }

    public readonly JobType Type
    {
        get => (JobType)_job.Get(_type, Missing);
        set => _job.Animator.SetParameter(_type, (int)value);
    }

    public readonly bool IsFree
    {
        get => _job.Get(_isFree);
        set => _job.Animator.SetParameter(_isFree, value);
    }

    public readonly bool AllowHelp
    {
        get => _job.Get(_allowHelp);
        set => _job.Animator.SetParameter(_allowHelp, value);
    }

    public readonly bool HasHelp
    {
        get => _job.Get(_hasHelp);
        set => _job.Animator.SetParameter(_hasHelp, value);
    }

    public readonly bool AllowSpeedup
    {
        get => _job.Get(_allowSpeedup);
        set => _job.Animator.SetParameter(_allowSpeedup, value);
    }

    public readonly bool IsLocked
    {
        get => _job.Get(_isLocked);
        set => _job.Animator.SetParameter(_isLocked, value);
    }

    public readonly int SetJobTierAnimatorParameter { set => _job.Animator.SetParameter(_tier, value); }

    public void Rebind(Animator? animator, bool rebindAnimator)
    {
        _job.Rebind(animator, rebindAnimator);
        _help.Rebind(animator, rebindAnimator);
        _jobTier.Rebind(animator, rebindAnimator);
        _state.Rebind(animator, false);
        _type.Rebind(animator, false);
        _isFree.Rebind(animator, false);
        _allowHelp.Rebind(animator, false);
        _hasHelp.Rebind(animator, false);
        _allowSpeedup.Rebind(animator, false);
        _isLocked.Rebind(animator, false);
        _tier.Rebind(animator, false);
    }

    public void Release() => Rebind(null, false);
}
