using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>What all view controllers share: each may fill the lists and widgets of its screen. Derive from <see cref="ViewController{T}"/>.</summary>
public abstract class ViewController : Behaviour, IDataContextProvider
{
}
