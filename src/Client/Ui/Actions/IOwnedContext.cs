namespace Vantro.Orvex.Actions;

/// <summary>A context that says who acts on what it shows.</summary>
public interface IOwnedContext<out T>
{
    T? Owner { get; }
}
