using Google.Protobuf;

namespace Vantro.Orvex.FleetManagement;

/// <summary>Tells the player what territories are about on the first way into one. The cloud save remembers it, so it is read once on all devices.</summary>
public partial class FleetsManager
{
    [Stored] SlideShowDialogContext _tcTutorialSlideshowDialogContext;

    /// <summary>Null until it is loaded.</summary>
    TCSlideshowFlag? _tcSlideshowFlag;

    static CloudSaveModule Cloud => App.SaveSystem.Cloud;

    /// <summary>Explains it, also to whoever asks for it.</summary>
    public void TriggerTutorialSlides() => SectionID.SlideShowDialog.Enter(_tcTutorialSlideshowDialogContext);

    void TeachOfTerritories(long system)
    {
        if (_tcSlideshowFlag is not { HasSeenTCSlideshow: false } || !Territories.TryGetTerritoryForSystem(system, out _))
            return;

        TriggerTutorialSlides();
        _tcSlideshowFlag.HasSeenTCSlideshow = true;
        Cloud.Save(CloudFileType.Startup, CloudSectionType.TcSlideshowFlag, _tcSlideshowFlag.ToByteArray(),
            new CallbackContainer<int>(static _ => FleetEvents.TriggerTCSlideshowSavedEvent(), static _ => FleetEvents.TriggerTCSlideshowSaveFailedEvent(),
                CallbackErrorHandling.HandleError), MergeFileStrategy.NoSaveBeforeLoad);
    }

    void OnCloudFileLoaded(CloudFileType file) => Cloud.Load(CloudFileType.Startup, CloudSectionType.TcSlideshowFlag, new CallbackContainer<byte[]>(bytes =>
    {
        _tcSlideshowFlag ??= new TCSlideshowFlag();
        try
        {
            _tcSlideshowFlag = TCSlideshowFlag.Parser.ParseFrom(bytes ?? []);
        }
        catch (InvalidProtocolBufferException exception)
        {
            Debug.LogErrorFormat("Failed to parsed saved territory capture slideshow flag. Error: {0}", exception.Message);
        }
    }, error =>
    {
        _tcSlideshowFlag ??= new TCSlideshowFlag();
        Debug.LogErrorFormat("Failed loading territory capture slideshow flag {0}", error?.Message);
    }, CallbackErrorHandling.HandleError));
}
