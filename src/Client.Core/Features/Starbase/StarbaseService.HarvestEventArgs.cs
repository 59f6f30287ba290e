namespace Vantro.OrvexServer.Services;

public partial class StarbaseService
{
    /// <summary>What a harvest brought.</summary>
    public class HarvestEventArgs
    {
        public int moduleId;
        public int amount;

        /// <summary>The id of the resource.</summary>
        public long Resource;
        public long Capacity;
        public long ArtId;
        public long LocaId;
        public float CollectionPercentOfFull;

        public override string ToString() =>
            $"[HarvestEventArgs] moduleId = {moduleId}, amount = {amount}, Resource = {Resource}, Capacity = {Capacity}, ArtId = {ArtId}, LocaId = {LocaId}, " +
            $"CollectionPercentOfFull = {CollectionPercentOfFull}";
    }
}
