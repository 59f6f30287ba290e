namespace Vantro.Client.UI;

/// <summary>A provider that decides whether one of its receivers may become the selected one.</summary>
public interface ISelectRequestHandler<in T>
{
    bool RequestSelect(IDataContextReceiver trigger, T context);
}
