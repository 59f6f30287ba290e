namespace Vantro.Client.UI;

/// <summary>A piece of a screen that shows data.</summary>
public interface IWidget : IDataContextReceiver, IRefreshHandler
{
}

/// <inheritdoc/>
public interface IWidget<T> : IWidget, IDataContextReceiver<T>
{
}
