using System.Globalization;

namespace Vantro.OrvexServer.Models;

/// <summary>Which picture and which text stand for a thing: by number, or by a text key that game code set.</summary>
public partial class IdRefs
{
    // Shared by all who ask: never set or merge into them.
    public static readonly IdRefs Invalid = new IdRefs { LocaId = -1, ArtId = -1, _locaStringId = "-1", _artStringId = "-1" };
    public static readonly IdRefs Empty = new IdRefs { _locaStringId = "0", _artStringId = "0" };

    string? _locaStringId;
    bool _hasCustomLocaId;
    string? _artStringId;
    bool _hasCustomArtId;

    /// <summary>Made once: a later change of the number shows only after the next merge.</summary>
    public string LocaStringId
    {
        get => _locaStringId ??= Text(LocaId);
        set
        {
            if (LocaStringId == value)
                return;
            _locaStringId = value;
            _hasCustomLocaId = true;
        }
    }

    public string ArtStringId
    {
        get => _artStringId ??= Text(ArtId);
        set
        {
            if (ArtStringId == value)
                return;
            _artStringId = value;
            _hasCustomArtId = true;
        }
    }

    public long JSONLocaId
    {
        set => LocaId = value;
    }

    public long JSONArtId
    {
        set => ArtId = value;
    }

    public string JSONArtFileRef
    {
        set => ArtFileReference = value ?? "";
    }

    partial void CloneClient(IdRefs us, IdRefs other)
    {
        us._locaStringId = other._locaStringId;
        us._hasCustomLocaId = other._hasCustomLocaId;
        us._artStringId = other._artStringId;
        us._hasCustomArtId = other._hasCustomArtId;
    }

    partial void OnMergeFrom(IdRefs other)
    {
        if (!ReferenceEquals(other, this))
        {
            CloneClient(this, other);
            return;
        }
        if (!_hasCustomLocaId)
            _locaStringId = null;
        if (!_hasCustomArtId)
            _artStringId = null;
    }

    static string Text(long id) => id.ToString(CultureInfo.InvariantCulture);
}
