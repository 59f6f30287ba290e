using System;
using System.Collections;

namespace Halvane;

/// <summary>Knows by which id all games of one publisher know this device. The system may take its time to say it.</summary>
public class VendorIdProvider(IEngineFacade engineFacade)
{
    const float SecondsBetweenQuestions = 1.5f;

    public event Action<string>? OnAppSetIdChanged;

    public string? AppSetId { get; private set; }

    public void RequestAppSetId() => engineFacade.StartRoutine(Ask());

    public void AppSetIdChanged(string appSetId)
    {
        AppSetId = appSetId;
        OnAppSetIdChanged?.Raise(appSetId);
    }

    IEnumerator Ask()
    {
        var error = "";
        while (string.IsNullOrEmpty(AppSetId) && string.IsNullOrEmpty(error))
        {
            if (NativeLayer.GetAppSetResult() is var (id, problem))
            {
                error = problem;
                if (!string.IsNullOrEmpty(error))
                    ZRLogger.LogError("Google App Set Id retrieval failed: " + error);
                else if (!string.IsNullOrEmpty(id))
                    AppSetIdChanged(id);
            }

            yield return SecondsBetweenQuestions;
        }
    }
}
