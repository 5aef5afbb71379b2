namespace Bravura.Game;

/// <summary>
/// The other provider: see <see cref="GlobalCommons.useMetricsRemoteSettings"/>. For it an unreadable file is no answer: the boot
/// waits in vain and goes on with what is left, and a new player is not reported.
/// </summary>
public class RemoteParamsProcessor : SettingsFileProvider
{
    public RemoteParamsProcessor(GlobalCommons app) : base(app) => RemoteSettingsFetched = Fetch();
}
