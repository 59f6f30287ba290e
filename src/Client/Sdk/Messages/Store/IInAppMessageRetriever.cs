namespace Halvane.InAppMessaging.Retriever;

public interface IInAppMessageRetriever
{
    /// <summary>Asks for the messages. Nobody waits for them.</summary>
    void FetchInAppMessages();
}
