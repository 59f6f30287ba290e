namespace Vantro.Client.UI;

/// <summary>Which receivers of an object get a context.</summary>
public enum BindingBehaviour
{
    /// <summary>Binds all of them.</summary>
    BindAll,

    /// <summary>One after the other, until one takes it.</summary>
    StopOnFirstBind,

    /// <summary>Binds only what the template names.</summary>
    BindSelectedOnly
}
