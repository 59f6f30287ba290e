namespace Vantro.Client.RuntimeSystem.Variables;

/// <summary>Makes a component known to whoever reads the variable.</summary>
public class AssignEngineRuntimeVariable : Behaviour
{
    [Stored] public Component Component;
    [Stored] public EngineRuntimeVariable Variable;
    [Stored(Optional = true)] public bool SetOnEnabled;

    protected override void OnCreated() => Assign();

    protected override void OnEnabled()
    {
        if (SetOnEnabled)
            Assign();
    }

    /// <summary>Content names an object; the variable says which of its components is meant.</summary>
    void Assign() => Variable.Value = Component.GetComponent(Variable.GetElementType());
}
