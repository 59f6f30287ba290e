namespace Vantro.Client.Tools;

/// <summary>Shows lines that can be pressed, unfolded and copied.</summary>
public interface IInspectorLines : IDataContextProvider
{
    void Press(InspectorLine line);

    /// <summary>Puts what the line stands for on the clipboard.</summary>
    void Copy(InspectorLine line);
}
