namespace Vantro.StateMachine;

/// <summary>Holds one state at a time, or none.</summary>
public class StateMachineManager
{
    public StateMachineManager(IState? startingState) => ChangeState(startingState);

    public IState? State { get; private set; }

    /// <summary>Changing to the current state leaves it and enters it again.</summary>
    public void ChangeState(IState? newState)
    {
        State?.OnExit();
        State = newState;
        State?.OnEnter();
    }
}
