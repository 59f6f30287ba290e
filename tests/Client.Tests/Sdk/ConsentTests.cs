/*
 * Checks that the player's own consent choice is stored and delays the next question to the
 * backend, with the test class as clock and backend.
 */
using System.Collections.Generic;
using Halvane;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

public sealed class ConsentTests : EngineTest, IGameTime, IPrivacyBackendApi
{
    float _now;
    int _questions;

    [Fact]
    public void WhatThePlayerChoseHereIsNotUndoneByAnOlderAnswer()
    {
        // The choice outlives the provider, so one left by an earlier run would spoil the default
        // of true.
        Preferences.Delete(DataSharingConsentProvider.DataSharingConsentPrefKey);
        var consent = new DataSharingConsentProvider(this, this);
        var told = new List<bool>();
        consent.OnIsConsentGrantedChanged += told.Add;
        Assert.True(consent.IsConsentGranted);
        consent.NotifyDataSharingConsentValue(true);
        // The repeated value raises no event.
        consent.NotifyDataSharingConsentValue(true);

        consent.SetConsentGranted(false);
        _now = 10;
        // Only 10 s after the choice the backend is not asked, as its answer might be older; at
        // 301 s it is.
        consent.TryTriggerRefresh();
        Assert.Equal(0, _questions);
        _now = 301;
        consent.TryTriggerRefresh();
        Assert.Equal(1, _questions);
        Assert.Equal([true, false], told);
        // A new provider has to find the refusal in the preferences.
        Assert.False(new DataSharingConsentProvider(this, this).IsConsentGranted);
    }

    float IGameTime.Now() => _now;

    /// <summary>
    /// Counts the question and leaves it unanswered, so no answer can change the consent.
    /// </summary>
    void IPrivacyBackendApi.RefreshDataSharingConsent(INotifier notifier) => _questions++;
}
