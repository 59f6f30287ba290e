namespace Vantro.Client.Core.Collections;

/// <summary>Puts a component into a set when it is created. It stays until the set is emptied.</summary>
public class AddComponentToSet : Behaviour
{
    [Stored] public Component Component;
    [Stored] public RuntimeSet Set;

    /// <summary>Content names an object; the set says which of its components is meant.</summary>
    protected override void OnCreated() => Set.Add(Component.GetComponent(Set.GetElementType()));
}
