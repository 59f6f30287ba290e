using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>What all view controllers share. Derive from <see cref="ViewController{T}"/>.</summary>
public abstract class ViewController : Behaviour
{
}
