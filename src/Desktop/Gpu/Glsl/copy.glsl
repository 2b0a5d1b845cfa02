uniform sampler2D Source;

void main() {
    pixel = texture(Source, atUv);
}
