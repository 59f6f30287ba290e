namespace Vantro.Orvex.Login;

/// <summary>Binds variables of a blackboard to properties of its own.</summary>
public abstract class SetupBlackboardBinding : Behaviour
{
    [Stored(Optional = true)] protected Blackboard? _bb;

    protected virtual void SetupIfRequired()
    {
        if (_bb == null)
            _bb = GetComponent<Blackboard>();
    }

    public abstract void SetupBindings();

    protected override void OnCreated() => SetupIfRequired();
}
