namespace Vantro.OrvexServer.Models;

public partial class ResourceHarvesters
{
    /// <summary>Producers that are already known keep their object, since others hold on to it.</summary>
    public void UpdateProducers(ResourceProducers updatedProducers)
    {
        foreach ((int module, ResourceProducer producer) in updatedProducers.Producers)
        {
            if (Producers.TryGetValue(module, out ResourceProducer? known))
                known.Update(producer);
            else
                Producers.Add(module, producer);
        }
    }
}
