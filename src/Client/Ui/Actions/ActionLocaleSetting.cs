using System;

namespace Vantro.Orvex.Actions;

/// <summary>All that an action's button shows and the server doesn't send: its names, and its words and looks in each status.</summary>
public class ActionLocaleSetting : NamedLocaleSettings
{
    public const string CategoryIdTemplate = "{0}_{1}";
    public const string NameIdTemplate = "{0}_name";
    public const string DescIdTemplate = "{0}_desc";
    public const string CapsIdTemplate = "{0}_caps";
    public const string ShortIdTemplate = "{0}_short";
    public const string MessageTemplate = "{0}_{1}";
    public const string ButtonTemplate = "{0}_button_{1}";
    public const string InstantId = "instant";
    public const string HelpId = "help";
    public const string SpeedupId = "speedup";
    public const string FreeId = "free";
    public const string CompleteId = "complete";
    public const string ActionsLocaleCategory = "actions";
    public const string ActionsIconFormat = "Actions/{0}/{1}";

    [Stored] Domain _domain;
    [Stored] ActionType _actionType;
    [Stored] ActionBehaviour _supportedBehaviours = ActionBehaviour.Default;
    [Stored] JobType _jobType;
    [Stored] bool _linkDefaultAndInstantInteractability;
    [Stored] bool _generated;

    /// <summary>The actions whose types go into the description.</summary>
    [Stored(Optional = true)] ActionLocaleSetting?[]? _shortDescriptionParams;

    /// <inheritdoc cref="_shortDescriptionParams"/>
    [Stored(Optional = true)] ActionLocaleSetting?[]? _fullDescriptionParams;
    [Stored(Optional = true)] ActionStateSettings? _disabledDefaultSettings;
    [Stored(Optional = true)] ActionStateSettings? _disabledLockedSettings;
    [Stored(Optional = true)] ActionStateSettings? _disabledCostSettings;
    [Stored(Optional = true)] ActionStateSettings? _disabledRequirementSettings;
    [Stored(Optional = true)] ActionStateSettings? _disabledInvalidStateSettings;
    [Stored(Optional = true)] ActionStateSettings? _disabledMaximumSettings;
    [Stored(Optional = true)] ActionStateSettings? _disabledBattleSettings;
    [Stored(Optional = true)] ActionStateSettings? _readyDefaultSettings;
    [Stored(Optional = true)] ActionStateSettings? _readyLockedSettings;
    [Stored(Optional = true)] ActionStateSettings? _readyCostSettings;
    [Stored(Optional = true)] ActionStateSettings? _readyRequirementSettings;
    [Stored(Optional = true)] ActionStateSettings? _readyInvalidStateSettings;
    [Stored(Optional = true)] ActionStateSettings? _readyMaximumSettings;
    [Stored(Optional = true)] ActionStateSettings? _inProgressDefaultSettings;
    [Stored(Optional = true)] ActionStateSettings? _inProgressFreeSettings;
    [Stored(Optional = true)] ActionStateSettings? _inProgressAskForHelpSettings;
    [Stored(Optional = true)] ActionStateSettings? _completeSettings;
    [Stored] GenericButtonContext _defaultButtonContext = new();
    [Stored] GenericButtonContext _instantButtonContext = new();
    [Stored(Optional = true)] GlobalActionLocaleSettings? _globalActionLocaleSettings;

    /// <summary>What an action shows in one status.</summary>
    [Serializable]
    public class ActionStateSettings
    {
        [Stored] public LocaleTextContext InfoMessage = NoText();
        [Stored] public bool OverrideButton;
        [Stored] public GenericButtonContext Button = new();

        /// <summary>The button can be pressed although something is missing that money can't buy.</summary>
        [Stored] public bool IgnoreNonConvertibleCosts;
    }

    public ActionLocaleSetting() : base(ActionsLocaleCategory)
    {
    }

    public Domain Domain { get => _domain; protected set => _domain = value; }
    public ActionType ActionType { get => _actionType; protected set => _actionType = value; }
    public JobType JobType => _jobType;
    public ActionBehaviour SupportedBehaviours => _supportedBehaviours;

    /// <summary>The instant button can be pressed when the main one can.</summary>
    public bool LinkDefaultAndInstantInteractability => _linkDefaultAndInstantInteractability;
    public bool Generated => _generated;
    public GenericButtonContext DefaultButtonContext => _defaultButtonContext;
    public GenericButtonContext InstantButtonContext => _instantButtonContext;
    public long ActionSpecId => _domain.Value ^ _actionType.Value;

    public bool TryGetSettingsForStatus(ActionStatus status, ref ActionStateSettings? result)
    {
        result = status switch
        {
            ActionStatus.Disabled => _disabledDefaultSettings,
            ActionStatus.Disabled_Locked => _disabledLockedSettings,
            ActionStatus.Disabled_Cost => _disabledCostSettings,
            ActionStatus.Disabled_Requirement => _disabledRequirementSettings,
            ActionStatus.Disabled_InvalidState => _disabledInvalidStateSettings,
            ActionStatus.Disabled_Maximum => _disabledMaximumSettings,
            ActionStatus.Disabled_Battle => _disabledBattleSettings,
            ActionStatus.Ready => _readyDefaultSettings,
            ActionStatus.Ready_Locked => _readyLockedSettings,
            ActionStatus.Ready_Cost => _readyCostSettings,
            ActionStatus.Ready_Requirement => _readyRequirementSettings,
            ActionStatus.Ready_InvalidState => _readyInvalidStateSettings,
            ActionStatus.Ready_Maximum => _readyMaximumSettings,
            ActionStatus.InProgress => _inProgressDefaultSettings,
            ActionStatus.InProgress_Free => _inProgressFreeSettings,
            ActionStatus.InProgress_AskForHelp => _inProgressAskForHelpSettings,
            ActionStatus.Complete => _completeSettings,
            _ => null
        };
        return result != null;
    }

    /// <summary>What all actions share comes first, then what this one says for the status.</summary>
    /// <returns>False with the usual look, which can be shown all the same.</returns>
    public virtual bool TryGetButtonLabelForStatus(ActionStatus status, ref GenericButtonContext? result)
    {
        if (_globalActionLocaleSettings != null && _globalActionLocaleSettings.TryGetSettingsForStatus(status, ref result))
            return true;

        ActionStateSettings? settings = null;
        var hasOwn = TryGetSettingsForStatus(status, ref settings) && settings!.OverrideButton;
        result = hasOwn ? settings!.Button : _defaultButtonContext;
        return hasOwn;
    }

    public bool TryGetMessageContext(ActionStatus status, ref LocaleTextContext? result)
    {
        ActionStateSettings? settings = null;
        var found = TryGetSettingsForStatus(status, ref settings);
        result = settings?.InfoMessage;
        return found;
    }

    public bool ShouldIgnoreNonConvertibleCostForStatus(ActionStatus status)
    {
        ActionStateSettings? settings = null;
        return TryGetSettingsForStatus(status, ref settings) && settings!.IgnoreNonConvertibleCosts;
    }

    public int GetParamCount(bool useShortLabel) => (useShortLabel ? _shortDescriptionParams : _fullDescriptionParams)?.Length ?? 0;

    public bool TryGetDescriptionParamTypes(bool shortVersion, ref ActionType[]? types)
    {
        types = null;
        if ((shortVersion ? _shortDescriptionParams : _fullDescriptionParams) is not { } settings)
            return false;

        types = new ActionType[settings.Length];
        for (var i = 0; i < settings.Length; i++)
        {
            if (settings[i] == null)
            {
                Debug.LogErrorFormat("StatLocaleSetting::TryGetDescriptionParamTypes - Asked for {0} version, but entry {1} is null! Earlying out.",
                    shortVersion ? "short" : "full", i);
                return false;
            }

            types[i] = settings[i]!.ActionType;
        }

        return true;
    }

    static LocaleTextContext NoText() => new("", ActionsLocaleCategory);
}
