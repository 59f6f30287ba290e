namespace Vantro.Client.Core;

/// <summary>Where the client keeps what the player has made: with the server, and on this device.</summary>
public class SaveSystem
{
    public SaveSystem()
    {
        FileSystem = new FilesystemSaveModule();
        Cloud = new CloudSaveModule(FileSystem);
    }

    public CloudSaveModule Cloud { get; }
    public FilesystemSaveModule FileSystem { get; }

    public void Initialize()
    {
        FileSystem.Initialize();
        Cloud.Initialize();
    }
}
