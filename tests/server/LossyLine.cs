using System.Net;
using System.Net.Sockets;

namespace Bravura.Tests;

/// <summary>A UDP port that leads one game to a server, and loses every twentieth datagram each way.</summary>
sealed class LossyLine : IDisposable
{
    readonly UdpClient socket = new(new IPEndPoint(IPAddress.Loopback, 0));

    public string Address => $"{socket.Client.LocalEndPoint}";

    public LossyLine(string server) => new Thread(() => Record.Exception(() => Pass(IPEndPoint.Parse(server)))) { IsBackground = true }.Start();

    void Pass(IPEndPoint server)
    {
        IPEndPoint? game = null;
        for (int up = 0, down = 0; ;)
        {
            IPEndPoint? from = null;
            byte[] datagram = socket.Receive(ref from);
            bool isAnswer = from.Equals(server);
            if (!isAnswer) game = from;
            if ((isAnswer ? ++down : ++up) % 20 != 0) socket.Send(datagram, isAnswer ? game : server);
        }
    }

    public void Dispose() => socket.Dispose();
}
