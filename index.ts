import './lib/platform/back-handler';
import './lib/platform/picture-texts';
import 'expo-router/entry';
