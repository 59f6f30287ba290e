using System.Linq;

namespace Vantro.Orvex.Starbase;

/// <summary>A job that the player could start: what it costs and takes, and the button for it.</summary>
public class ModuleJobAwaitingStart : Behaviour
{
    /// <summary>Whether the job can be done at once, too.</summary>
    [Stored] bool _instantPermitted;
    [Stored] TimerWidget _timerWidget;
    [Stored] BaseListContainer _costsContainer;
    [Stored] SemaphoreButtonListener _startButton;
    [Stored] TextLocalizer _startButtonLocaliser;
    [Stored(Optional = true)] ResourceCostWidget? _instantResourceCostWidget;
    [Stored(Optional = true)] public SemaphoreButtonListener? InstantButton;

    public SemaphoreButtonListener StartButton => _startButton;

    /// <summary>True for what is free and done at once.</summary>
    public bool DisplayButtonsOnly
    {
        set
        {
            _timerWidget.SetShown(!value);
            _costsContainer.SetShown(!value);
        }
    }

    protected override void OnCreated()
    {
        _startButton.SetSemaphoreIdentifiers((int)GameEvents.UI_MODULE_ACTION_BUTTON_TAP, 0);
        InstantButton.SetShown(_instantPermitted);
        if (InstantButton != null)
            InstantButton.SetSemaphoreIdentifiers((int)GameEvents.UI_MODULE_INSTANT_BUTTON_TAP, 0);
    }

    /// <param name="staticTime">Seconds.</param>
    /// <param name="resources">Null leaves the costs as they were.</param>
    /// <param name="locaId">In the text id of the button.</param>
    public void SetData(IDataContextProvider provider, int staticTime, ResourceCostData[]? resources, ResourceCostData? instantCost, int locaId)
    {
        _timerWidget.Present(provider, new TimerDataContext(staticTime));
        if (resources != null)
            _costsContainer.ClearAndGenerateContents(provider, resources.OrderBy(static line => line.Spec.SortingIndex).ToList());
        _startButtonLocaliser.SetIdentifierParams(locaId);
        _instantResourceCostWidget.SetShown(_instantPermitted);
        if (_instantPermitted)
            _instantResourceCostWidget.Present(provider, instantCost);
    }
}
