namespace Bravura.Game;

/// <summary>The usual provider. Its settings count as fetched even if a file is unreadable. For developers, a bad value ends the reading.</summary>
public class MetricsRemoteConfigProcessor : SettingsFileProvider
{
    public MetricsRemoteConfigProcessor(GlobalCommons app) : base(app)
    {
        Fetch();
        RemoteSettingsFetched = true;
    }

    protected override void Complain(string problem)
    {
        if (GlobalCommons.IsDevMode) throw new FormatException($"{problem}; the settings after it are not read");
        base.Complain(problem);
    }

    protected override void WelcomeNewPlayer()
    {
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.init_new);
        base.WelcomeNewPlayer();
    }
}
