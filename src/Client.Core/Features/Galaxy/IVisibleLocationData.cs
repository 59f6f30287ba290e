namespace Vantro.OrvexServer.Models;

public interface IVisibleLocationData : ILocationData, IVisibilityData;
