using System.Linq;

namespace Vantro.Orvex.Login;

/// <summary>
/// Runs the steps of the current stage. Whoever sets a stage, also the same one again, starts its steps afresh. Nothing runs while
/// something is on the record of errors, nor after a failure until then.
/// </summary>
public class LoginStageSwitch : CompositeNode
{
    bool _stageWasSet = true;
    GraphNode? _current;

    protected override string? OnInit()
    {
        LoginSequence.Instance.OnLoginStateChanged += _ => _stageWasSet = true;
        return null;
    }

    protected override NodeStatus Tick()
    {
        if (_stageWasSet)
        {
            _stageWasSet = false;
            _current?.Reset();
            _current = Children.FirstOrDefault(steps => ((LoginStageSteps)steps).Stage == LoginSequence.Instance.CurrentLoginStage);
        }

        if (_current == null || LoginSequence.Instance.ErrorHolder.HasError)
            return NodeStatus.Running;

        var status = _current.Execute(Agent, Blackboard);
        if (status == NodeStatus.Running || _stageWasSet)
            return NodeStatus.Running;

        _current.Reset();
        _current = null;
        // A step that failed without a word must not leave the player before a bar that stands still.
        if (status != NodeStatus.Success && !LoginSequence.Instance.ErrorHolder.HasError && !Hub.MaintenanceModeManager.InMaintenanceMode)
            LoginSequence.Instance.ErrorHolder.SetLogicError(LoginError.LogicErrorTypes.Validation_UserNotFound);
        return NodeStatus.Running;
    }
}
