namespace Vantro.Orvex.Factions;

/// <summary>Who speaks for the faction, with name and title in its colour.</summary>
public class FactionsStoreCharacterDisplayer : Behaviour
{
    const long Nobody = -1;

    static readonly int LoadingStatus = NameHash.Of("LoadingStatus");

    [Stored] AssetPictureComposer _characterImage;
    [Stored(Optional = true)] Animator? _characterLoadingAnimator;
    [Stored] FactionStoreCharacterIds _factionCharacterIdsContainer;
    [Stored] TextLocalizer _storeCharacterTitleText;
    [Stored] string _factionColorFormatString = "Faction/text_colour_{0}";

    readonly IdRefs _characterIdRefs = new();
    FactionsStoreLoadingState _currentLoadingState;
    FactionsData? _selectedFaction;

    public FactionsStoreLoadingState GetCharacterLoadingState() => _currentLoadingState;

    public void SetFactionsCharacter(FactionsData faction)
    {
        _selectedFaction = faction;
        var character = _factionCharacterIdsContainer.FindStoreCharacterIdForFaction(faction.RefId?.ArtId ?? Nobody);
        if (character == Nobody)
        {
            SetLoadingState(FactionsStoreLoadingState.LoadingFailed);
            return;
        }

        SetLoadingState(FactionsStoreLoadingState.Loading);
        _characterIdRefs.ArtId = _characterIdRefs.LocaId = character;
        _characterImage.Setup([new BackgroundAssetViewerConfig(-1), new ActorAssetViewerConfig(character)], OnStoreCharacterStateChanged);
    }

    public void ClearFactionsCharacter()
    {
        _characterImage.ReleaseAsset();
    }

    public void ResetLoading()
    {
        SetLoadingState(FactionsStoreLoadingState.Loading);
        _characterIdRefs.ArtId = 0;
    }

    void OnStoreCharacterStateChanged(AssetViewerPromiseState state)
    {
        if (state == AssetViewerPromiseState.Failed)
            SetLoadingState(FactionsStoreLoadingState.LoadingFailed);
        if (state != AssetViewerPromiseState.Displaying)
            return;
        SetLoadingState(FactionsStoreLoadingState.Loaded);
        ShowTitle();
    }

    void SetLoadingState(FactionsStoreLoadingState state)
    {
        _currentLoadingState = state;
        _characterLoadingAnimator.SetIntegerSafe(LoadingStatus, (int)state);
    }

    void ShowTitle()
    {
        if (_selectedFaction?.RefId is not { } names)
            return;
        _storeCharacterTitleText.SetIdentifierParams(_characterIdRefs.LocaId);
        _storeCharacterTitleText.SetTextParameters(ColourDatabase.GetPlatformAsset(string.Format(_factionColorFormatString, names.ArtId)).ToHex()[1..]);
    }
}
